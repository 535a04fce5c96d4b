/*
 * Steps by which the flow tests play a level: objects are placed by name, and play goes on by way
 * of the retry screen or the pause menu.
 */
#include "tests/flow/Game.h"

#include "game/objects/LevelObject.h"

void Game::Place(std::initializer_list<const char*> objects) {
  // Names that the level doesn't hold are passed over, so one list can serve several levels.
  for (const char* name : objects)
    for (LevelObject* object : Level()->Level()->object().AllInChildren<LevelObject>())
      if (object->object().name == name) object->SetPlaced(true);
}

void Game::GoOn() {
  if (Level()->Completed() && Level()->ShowRetryMenu()) GoTo<RetryUI_GameState>();
  Manager().GameplayState()->GameplayStateData()->SetProceedToNextLevel(true);
  GoTo<Gameplay_GameState>();
}

void Game::Skip() {
  GoTo<Menu_GameState>();
  GoOn();
  Level()->SetInteractable(false);
  Levels().LevelComplete(*Level(), "");
}
