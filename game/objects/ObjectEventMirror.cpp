#include "game/objects/ObjectEventMirror.h"

#include "engine/core/SceneObject.h"
#include "game/flow/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ObjectEventMirror)

void ObjectEventMirror::Enabled() {
  GameEventManager::AddEventListener<GameEvent_ObjectClicked>(this, &ObjectEventMirror::ObjectClicked);
  GameEventManager::AddEventListener<GameEvent_ObjectClickReleased>(this, &ObjectEventMirror::ObjectReleased);
}

void ObjectEventMirror::Disabled() {
  GameEventManager::RemoveEventListener<GameEvent_ObjectClicked>(this, &ObjectEventMirror::ObjectClicked);
  GameEventManager::RemoveEventListener<GameEvent_ObjectClickReleased>(this, &ObjectEventMirror::ObjectReleased);
}

void ObjectEventMirror::ObjectClicked(GameEventData& data) {
  if (!MirrorObject || !LocalObject || data.LevelObject != MirrorObject) return;
  GameEventManager::AddGameEvent<GameEvent_ObjectClicked>(
      {.LevelObject = LocalObject, .SceneObject = &LocalObject->object()});
}

void ObjectEventMirror::ObjectReleased(GameEventData& data) {
  if (!MirrorObject || !LocalObject || data.LevelObject != MirrorObject) return;
  GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>({.LevelObject = LocalObject});
}
