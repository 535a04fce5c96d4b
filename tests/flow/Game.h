#pragma once
#include <gtest/gtest.h>

#include "engine/platform/Files.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "tests/Player.h"

// The real game, from its start to its end, with a small campaign: a chapter card, three puzzles and the credits.
class Game : public Player {
 public:
  Game() : Game(Setup()) {}
  explicit Game(const Setup& setup)
      : Player({.folder = std::string(CONTENT) + "/../tests/flow/content", .keepsSave = setup.keepsSave}) {}

  LevelManager& Levels() { return *Manager().levelManager; }
  std::string Title() { return Level() ? Level()->LevelId() : "none"; }

  template <class State> void GoTo(std::shared_ptr<GameStateData> data = nullptr) {
    Until("changing state", [&] { return !Manager().IsTransitioning; });
    Manager().SetGameState<State>(data);
  }
  void Await(const char* title) {
    Until(title, [&] { return Title() == title && Level()->interactable(); });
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
