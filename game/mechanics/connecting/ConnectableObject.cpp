#include "game/mechanics/connecting/ConnectableObject.h"

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ConnectableObject)

void ConnectableObject::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(Endpoints, this, &ConnectableObject::EndpointConnected);
  GameEventManager::ListenToOwn<GameEvent_ObjectUnplaced>(Endpoints, this, &ConnectableObject::EndpointDisconnected);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(object(), this, &ConnectableObject::LetGo);
}

void ConnectableObject::Started() { m_dragObj = object().Get<DragObject>(); }

void ConnectableObject::EndpointConnected(DragObject& end) {
  UpdateStateAndNotifyConnectable();
  SnapConnection(end);
}

void ConnectableObject::UpdateStateAndNotifyConnectable() {
  ActiveConnectedTargets.clear();
  for (DragObject* end : Endpoints)
    if (Collider* target = end ? end->ActiveTarget() : nullptr) ActiveConnectedTargets.push_back(target);
  SetPlaced(ActiveConnectedTargets.size() == Endpoints.size());
  GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
}

// ---- Bringing the ends together

bool ConnectableObject::IsOnTheMove() const { return m_dragObj && (m_dragObj->isBeingHeld || m_dragObj->IsSnapping()); }

// Its ends may have met others in the hand.
void ConnectableObject::LetGo(DragObject&) {
  for (DragObject* end : std::vector(Endpoints))
    if (end && end->Placed()) return SnapConnection(*end);
}

// One of two pieces comes to the other, which stays.
void ConnectableObject::SnapConnection(DragObject& connected) {
  const Collider* target = connected.ActiveTarget();
  if (!snapsToOthers || !m_dragObj || !m_dragObj->snapOnTarget || !target || IsOnTheMove()) return;
  const auto* joined = target->object().GetInParents<ConnectableObject>();
  if (joined && joined->IsOnTheMove()) return;
  const Vec3 way = target->object().Position() - connected.object().Position();
  m_dragObj->Snap((object().Position() + way).xy(), false);
}
