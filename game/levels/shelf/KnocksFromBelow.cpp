#include "game/levels/shelf/KnocksFromBelow.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(KnocksFromBelow)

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
  for (Collider* top : tops)  // of what stands below, it reaches through the board
    top->SetEnabled(top->object().Parent()->Position().y > board->object().Position().y ||
                    !top->object().Children().empty());

  constexpr float toBeSeen = 0.15f, patience = 1.2f;  // seconds
  if (m_rested < toBeSeen) return;
  for (DragObject* thing : things) {
    if (!thing->InsideTarget() || IsUp(*thing)) continue;
    const bool wasPutThere = m_lastHeld && thing->object().IsIn(m_lastHeld->object());  // or what it stands on
    if (wasPutThere) m_lastHeld->SlideTo(m_lastHeld->initialObjectPos);
    else thing->SlideTo(thing->originObjectPos);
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
    else thing->SlideTo(thing->originObjectPos);
  }
}
