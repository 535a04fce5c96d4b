#pragma once
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "tests/levels/LevelPlayer.h"

// Plays daily puzzles.
struct DayPlayer : LevelPlayer {
  explicit DayPlayer(bool isDrawn = false) : LevelPlayer("", With::Mouse, {1920, 1080}, isDrawn) {}

  void BeginDay(const LevelInterface& level, int seed) {
    const RuzirEdozDetails day{.levelIndex = level.LevelIndex, .levelRandomSeed = seed};
    Manager().SetGameState<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(day));
    UntilItIsThere();
  }
  void BeginDay(const std::string& level, int seed) {
    for (const LevelInterface* known : Manager().levelManager->AllLevelInterfaces())
      if (known->LevelId() == level) return BeginDay(*known, seed);
    FAIL() << "no level " << level;
  }
  void UntilItIsThere() {
    constexpr float longest = 12;  // for what grows, seconds
    auto isThere = [&] { return Level() && Level()->interactable() && !Level()->IsTransitioning(); };
    Until("all of it is there", isThere, longest);
  }
};
