#include "game/objects/ObjectEventMirror.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ObjectEventMirror)

void ObjectEventMirror::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &ObjectEventMirror::ObjectClicked);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &ObjectEventMirror::ObjectReleased);
}

template <class Event> void ObjectEventMirror::Tell(const GameEventData& heard, GameEventData told) {
  if (m_isTelling || !LocalObject || !MirrorObject || heard.LevelObject != MirrorObject) return;
  m_isTelling = true;
  GameEventManager::AddGameEvent<Event>(std::move(told));
  m_isTelling = false;
}

void ObjectEventMirror::ObjectClicked(GameEventData& data) {
  SceneObject* hit = LocalObject ? &LocalObject->object() : nullptr;
  Tell<GameEvent_ObjectClicked>(data, {.LevelObject = LocalObject, .SceneObject = hit});
}

void ObjectEventMirror::ObjectReleased(GameEventData& data) {
  Tell<GameEvent_ObjectClickReleased>(data, {.LevelObject = LocalObject});
}
