#include "game/input/GameCursor.h"

#include "engine/core/World.h"
#include "game/flow/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(GameCursor)

GameCursor* GameCursor::Input() {
  static Ref<GameCursor> cursor;
  if (!cursor) cursor = World::Get().Find<GameCursor>();
  return cursor;
}

void GameCursor::ReleaseAnyHeldObject() {
  SceneObject* released = std::exchange(interactedObj, nullptr);
  if (!released) return;
  isHoldingObject = false;
  if (auto* levelObject = released->GetInParents<LevelObject>())
    GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>({.LevelObject = levelObject});
  else GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>({.SceneObject = released});
}

void GameCursor::Reset(bool /*resetHover*/) { isHoldingObject = false; }
