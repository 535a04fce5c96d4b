#pragma once
#include "game/developer/StartAtLevel.h"
#include "game/flow/GameManager.h"
#include "game/flow/GameStates.h"
#include "game/flow/LevelInterface.h"
#include "tests/levels/LevelPlayer.h"

// Plays days of the daily puzzle.
struct DayPlayer : LevelPlayer {
  explicit DayPlayer(bool isDrawn = false) : LevelPlayer("", With::Mouse, {1920, 1080}, isDrawn) {}
  DayPlayer(const std::string& level, int seed) : DayPlayer() { StartDay(level, seed); }

  void StartDay(const std::string& level, int seed) {
    const RuzirEdozDetails day{.levelIndex = FindLevel(level).LevelIndex, .levelRandomSeed = seed};
    Manager().SetGameState<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(day));
    Until("it has started", [&] { return Level() && Level()->interactable(); });
  }
};
