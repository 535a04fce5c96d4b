#include "game/behaviours/motion/Beckons.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/flow/Level.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/sliding/PanObjectBase.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(Beckons)

bool Beckons::IsDue() const {
  const auto* level = object().GetInParents<Level>();
  if (level && level->conditionMet) return false;  // nor may it interrupt the ending
  const GameCursor* cursor = GameCursor::Input();
  if (cursor && cursor->IsHolding(object())) return false;
  const auto* puzzle = object().GetInParents<ObjectController>();
  const auto* thing = object().Get<DragObjectBase>();
  const auto* picture = object().Get<PanObjectBase>();
  if ((puzzle && puzzle->IsSolved) || (thing && (thing->Placed() || thing->isBeingMoved()))) return false;
  if (picture && picture->isBeingGrabbed) return false;
  return std::all_of(others.begin(), others.end(), [this](const LevelObject* other) {
    if (other && &other->object() == &object()) return true;
    const auto* loose = dynamic_cast<const DragObjectBase*>(other);
    const auto* thing = dynamic_cast<const DragObject*>(other);
    const bool hasPlace = other && (other->Placed() || (inAnyPlace && thing && thing->InsideTarget()));
    return hasPlace && !(loose && loose->isBeingHeld);
  });
}

void Beckons::Update() {
  if (!IsDue()) {
    m_waits = after;
    m_asked = 0;
    return;
  }
  m_waits -= TheClock.frame;
  if (m_waits > 0) return;
  constexpr float grows = 0.5f, longest = 4;  // intervals: who thinks is left in peace
  m_waits = interval * std::min(1 + grows * static_cast<float>(m_asked++), longest);
  Beckon();
}

void Beckons::Beckon() {
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger(trigger);
}
