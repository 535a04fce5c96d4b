#pragma once
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/platform/App.h"
#include "engine/platform/Files.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "tests/TestContent.h"

// The real game, from its start to its end, with a small campaign: a chapter card, three puzzles and the credits.
class Game {
 public:
  Game() {
    Content::Get().ChangeScene("MainScene");
    Frames(2);
  }
  ~Game() { SaveSystem::Forget(); }

  LogCatcher log;
  App app{"Test", App::Seen::NotAtAll, std::string(CONTENT) + "/../tests/flow/content"};
  World& world = World::Get();

  GameManager& manager() { return *GameManager::Instance(); }
  LevelManager& levels() { return *manager().levelManager; }
  LevelInterface* level() { return levels().ActiveLevelInterface; }
  std::string Title() { return level() ? level()->LevelId() : "none"; }

  void Frames(int count) {
    while (count--) app.Frame(1 / 60.0f);
  }
  // Real time goes on until it holds.
  template <class Condition> void Until(const char* what, Condition holds) {
    for (int i = 0; i < 600; ++i)
      if (holds()) return;
      else Frames(1);
    ADD_FAILURE() << "not " << what << ": " << manager().GameState->Name() << ", level " << Title();
    for (const std::string& error : log.errors) ADD_FAILURE() << error;
  }

  template <class State> void GoTo(std::shared_ptr<GameStateData> data = nullptr) {
    Until("changing state", [&] { return !manager().IsTransitioning; });
    manager().SetGameState<State>(data);
  }
  void Await(const char* title) {
    Until(title, [&] { return Title() == title && level()->interactable(); });
  }
  void Play(const char* title) {  // from the title screen
    GoTo<Gameplay_GameState>();
    Await(title);
  }
  void Place(std::initializer_list<const char*> objects);
  // What the retry screen does when the player goes on, and the pause menu when the player skips.
  void GoOn();
  void Skip();
};
