#include "game/objects/DragObjectRelative.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(DragObjectRelative)

void DragObjectRelative::Update() {
  if (RelativeObj && isBeingHeld) RelativeObj->TiltPivotObj().SetLocalRotation(TiltPivotObj().LocalRotation());
}

void DragObjectRelative::ObjectClicked() {
  if (!RelativeObj) return;
  GrabbedRelative = RelativeObj;
  DragObjectBase& other = *GrabbedRelative;
  other.liftAmount = syncRelativeObjLiftAmount ? liftAmount : other.initialLiftAmount;
  other.CancelMoveToPosition();
  Vec3 own = object().Position();
  other.object().SetPosition({own.x, other.objectPos.y, own.z});
  GameEventManager::AddGameEvent<GameEvent_ObjectClicked>({.LevelObject = &other, .SceneObject = &other.object()});
}

void DragObjectRelative::ObjectReleased() {
  if (!GrabbedRelative) return;
  if (syncRelativeObjLiftAmount) GrabbedRelative->liftAmount = GrabbedRelative->initialLiftAmount;
  GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>({.LevelObject = GrabbedRelative});
}
