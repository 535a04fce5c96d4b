#include "game/levels/shelf/Seesaw.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Seesaw)

void Seesaw::Started() { RegisterObjectController(); }

// From the board's middle; 0 for what isn't on it.
static float PlaceOf(DragObject& thing) {
  const Collider* place = thing.isBeingHeld || thing.isBeingMoved() ? nullptr : thing.ActiveTarget();
  return place ? place->object().LocalPosition().x : 0;
}

float Seesaw::Moment() const {
  constexpr float anywhere = 1, perUnit = 0.6f;  // so that each one counts, also next to the middle
  if (IsSolved) return 0;
  float moment = m_bearsCat ? catsMoment : 0;
  for (const auto& [thing, weight] : things)
    if (const float place = PlaceOf(*thing); place != 0)
      moment += weight * (std::copysign(anywhere, place) + perUnit * place);
  return moment;
}

bool Seesaw::IsAtRest() const { return std::abs(m_speed) < 0.5f; }

void Seesaw::Update() {
  constexpr float perMoment = 1.8f, steepest = 9;  // degrees
  constexpr float stiffness = 40, damping = 7;
  constexpr float patience = 0.8f;  // seconds
  const float second = std::min(TheClock.frame, 0.03f);
  const float wanted = std::clamp(-perMoment * Moment(), -steepest, steepest);
  m_speed += ((wanted - m_angle) * stiffness - m_speed * damping) * second;
  m_angle += m_speed * second;
  board->SetLocalRotation(m_angle);

  const bool bearsAll = std::ranges::all_of(things, [](const Thing& each) { return PlaceOf(*each.thing) != 0; });
  m_rested = bearsAll && IsAtRest() ? m_rested + TheClock.frame : 0;
  if (!m_isCalled && m_rested > patience) {
    m_isCalled = true;
    object().Need<Animator>().SetTrigger(trigger);
  }
  if (!m_bearsCat || IsSolved) return;
  for (const auto& [thing, weight] : things)
    if (PlaceOf(*thing) > 0) thing->SlideTo(thing->originObjectPos);
  constexpr float level = 0.5f;  // degrees
  if (m_rested > 0 && std::abs(m_angle) < level) Report(true);
}

void Seesaw::Land() {
  constexpr float impact = 30;
  m_bearsCat = true;
  m_speed -= impact;
}

void Seesaw::Rock() {
  constexpr float push = 24;
  m_speed += push;
}
