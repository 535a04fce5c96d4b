// From the title to the end, as a newcomer plays.
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "tests/LongPlay.h"
#include "tests/levels/LevelPlayer.h"

namespace {

std::vector<std::string> LevelsInOrder(LevelPlayer& player) {
  std::vector<std::string> levels;
  for (const LevelInterface* entry : player.Manager().levelManager->LevelInterfaces)
    if (entry->SolutionCount > 0) levels.push_back(entry->LevelId());
  return levels;
}

void AwaitLevel(LevelPlayer& player, const std::string& level) {  // after the card of its chapter
  auto runs = [&] { return player.Level() && player.Level()->LevelId() == level && player.Level()->interactable(); };
  player.Until(level.c_str(), runs);
  player.Until("it can be played", [&] {
    player.AnswerDialog("Decline");
    const bool offersColours = player.Level()->HasColourblindMode && !SaveSystem::data->seenColourAssistPrompt;
    return runs() && !offersColours && !MenuManager::Instance()->ModalActive();
  });
  player.Wait(0.5f);
}

TEST(WholeGame, IsPlayedInOneGo) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  LevelPlayer player{Player::Setup()};
  player.Choose("Play");
  for (const std::string& level : LevelsInOrder(player)) {
    AwaitLevel(player, level);
    if (HasFailure()) return;
    player.Solve();
    player.GoOn();
  }
  player.SeeCredits();
}

TEST(WholeGame, GoesOnAfterEachLevelInWhichItWasKilled) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  const std::vector<std::string> levels = [] {
    LevelPlayer player{Player::Setup()};
    return LevelsInOrder(player);
  }();
  for (const std::string& level : levels) {
    LevelPlayer player({.keepsSave = level != levels.front()});
    player.Choose("Play");
    AwaitLevel(player, level);
    if (HasFailure()) return;
    player.Solve();
    player.Until("it is saved", [&] { return player.IsSaved(); });
  }
}

}  // namespace
