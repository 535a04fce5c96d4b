#include "game/behaviours/motion/Drifts.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(Drifts)

void Drifts::Started() { m_time = TheWhim.Float(0, seconds); }

void Drifts::LateUpdate() {
  const auto* thing = object().Get<DragObjectBase>();
  m_time += TheClock.frame;
  m_calm = Approach(m_calm, thing && (thing->isBeingMoved() || thing->Placed()) ? 1 : 0, TheClock.frame, 6);
}

void Drifts::Surround(DrawOrder&, Surroundings& around) const {
  constexpr float round = 6.2832f, slower = 0.73f;  // up and down, so that it never goes the same way twice
  const float turn = m_time / seconds * round;
  around.Shift({.at = reach * Vec2{std::sin(turn), std::sin(turn * slower)} * (1 - m_calm)});
}
