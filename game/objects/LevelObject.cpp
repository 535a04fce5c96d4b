#include "game/objects/LevelObject.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(LevelObject)

void LevelObject::Created() {
  if (!renderer) renderer = object().Get<SpriteRenderer>();
  if (!collider) collider = object().Get<Collider>();
  rigidbody = object().Get<Rigidbody>();
  objectSFX = object().Get<ObjectSFX>();
}

bool LevelObject::Interactable() const {
  return m_interactable && !m_obscured && (!rigidbody || rigidbody->IsSimulated());
}

bool LevelObject::PreventSelection() const {
  return preventSelection || !object().IsActive() || !collider || !collider->IsEnabled() ||
         Helpers::PointIsOutOfBounds(SelectionPoint(), false, true) || !Interactable() ||
         object().Scale().xy() == Vec2() || (placed && !allowSelectPlaced);
}

Vec2 LevelObject::SelectionPoint() const {
  if (selectionPoint) return selectionPoint->Position().xy();
  return (collider ? collider->WorldBounds().centre : object().LocalPosition()).xy();
}

void LevelObject::SetPlaced(bool isPlaced, const GameEventData* overrideData, bool bypassEventCalls) {
  bool changes = placed != isPlaced;
  placed = isPlaced;
  if (changes && !bypassEventCalls) {
    GameEventData data = overrideData ? *overrideData : GameEventData{.LevelObject = this};
    if (isPlaced) GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>(data);
    else GameEventManager::AddGameEvent<GameEvent_ObjectUnplaced>(data);
  }
  if (!dependenciesMirrorPlaced || m_isMirroring) return;
  m_isMirroring = true;
  for (const Ref<LevelObject>& dependency : std::vector(dependencies))
    if (dependency) dependency->SetPlaced(placed);  // whoever heard of it may have changed it again
  m_isMirroring = false;
}
