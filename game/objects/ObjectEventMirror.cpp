#include "game/objects/ObjectEventMirror.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ObjectEventMirror)

void ObjectEventMirror::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(MirrorObject, this, &ObjectEventMirror::ObjectClicked);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(MirrorObject, this, &ObjectEventMirror::ObjectReleased);
}

template <class Event> void ObjectEventMirror::Tell(GameEventData told) {
  if (m_isTelling || !LocalObject) return;
  m_isTelling = true;
  GameEventManager::AddGameEvent<Event>(std::move(told));
  m_isTelling = false;
}

void ObjectEventMirror::ObjectClicked(LevelObject&) {
  SceneObject* hit = LocalObject ? &LocalObject->object() : nullptr;
  Tell<GameEvent_ObjectClicked>({.LevelObject = LocalObject, .SceneObject = hit});
}

void ObjectEventMirror::ObjectReleased(LevelObject&) {
  Tell<GameEvent_ObjectClickReleased>({.LevelObject = LocalObject});
}
