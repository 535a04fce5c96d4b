#include "game/levels/shelf/KnocksFromBelow.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/behaviours/looks/Answers.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(KnocksFromBelow)

static void SendTo(Vec3 place, DragObject& thing) {
  if (thing.nestInsideTarget) thing.DoNestInsideTarget(nullptr);
  thing.SlideTo(place);
}

bool KnocksFromBelow::IsUp(const DragObject& thing) const {
  return thing.object().Position().y > board->object().Position().y;
}

void KnocksFromBelow::Update() {
  const auto held = std::ranges::find_if(things, [](const DragObject* thing) { return thing->isBeingHeld; });
  const bool isHeld = held != things.end();
  const bool isAtRest =
      std::ranges::none_of(things, [](const DragObject* thing) { return thing->isBeingMoved() || thing->IsSliding(); });
  if (isHeld) m_lastHeld = *held, m_isAsked = true;
  m_rested = isAtRest && !isHeld ? m_rested + TheClock.frame : 0;

  for (DragObject* thing : things)  // what stands on another one stays there, however fast that is carried
    thing->disableTargetDetection = thing->nestInsideTarget && thing->InsideTarget() && !thing->isBeingHeld;

  constexpr float toBeSeen = 0.15f, patience = 1.2f;  // seconds
  if (m_rested < toBeSeen) return;
  for (DragObject* thing : things) {
    if (!thing->InsideTarget() || IsUp(*thing)) continue;
    const bool wasPutThere = m_lastHeld && thing->object().IsIn(m_lastHeld->object());  // or what it stands on
    if (wasPutThere) SendTo(m_lastHeld->initialObjectPos, *m_lastHeld);
    else SendTo(thing->originObjectPos, *thing);
  }
  if (m_rested < patience || !m_isAsked) return;
  m_isAsked = false;
  const auto up = std::ranges::count_if(things, [this](const DragObject* thing) { return IsUp(*thing); });
  const bool isInOrder = std::ranges::all_of(things, [](const DragObject* thing) { return thing->Placed(); });
  if (up == 0 || (up == std::ssize(things) && !isInOrder)) object().Get<Animator>()->SetTrigger(trigger);
}

void KnocksFromBelow::Knock() {
  for (DragObject* thing : things) {
    if (thing->isBeingHeld || !IsUp(*thing)) continue;
    if (thing->Placed()) thing->object().Get<Answers>()->Answer();
    else SendTo(thing->originObjectPos, *thing);
  }
}
