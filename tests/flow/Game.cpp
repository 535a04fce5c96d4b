#include "tests/flow/Game.h"

#include "game/objects/LevelObject.h"

void Game::Place(std::initializer_list<const char*> objects) {
  for (const char* name : objects)
    for (LevelObject* object : level()->Level()->object().AllInChildren<LevelObject>())
      if (object->object().name == name) object->SetPlaced(true);
}

void Game::GoOn() {
  if (level()->Completed() && level()->ShowRetryMenu()) GoTo<RetryUI_GameState>();
  manager().GameplayState()->GameplayStateData()->SetProceedToNextLevel(true);
  GoTo<Gameplay_GameState>();
}

void Game::Skip() {
  GoTo<Menu_GameState>();
  GoOn();
  level()->SetInteractable(false);
  levels().LevelComplete(*level(), "");
}
