// From the title to the end, as a newcomer plays.
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/MenuTheme.h"
#include "game/menus/TitleMenu.h"
#include "tests/LongPlay.h"
#include "tests/levels/LevelPlayer.h"

namespace {

std::vector<std::string> LevelsInOrder(LevelPlayer& player) {
  std::vector<std::string> levels;
  for (const LevelInterface* entry : player.Manager().levelManager->LevelInterfaces)
    if (entry->SolutionCount > 0) levels.push_back(entry->LevelId());
  return levels;
}

void AwaitLevel(LevelPlayer& player, const std::string& level) {  // after the card of its chapter, or credits
  auto runs = [&] {
    return player.Level() && player.Level()->LevelId() == level && player.Level()->interactable() &&
           player.Manager().GameState->GameStateType() == GameStateType::Game;  // or it asks something first
  };
  const auto isThere = [&] {
    player.AnswerDialog("Decline");
    return runs() && !MenuManager::Instance()->ModalActive();
  };
  player.Until(level.c_str(), isThere, 70);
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

struct WholeExpansion : testing::TestWithParam<const char*> {
  static std::vector<std::string> Levels(LevelPlayer& player) {
    std::vector<std::string> levels;
    for (const LevelInterface* entry : player.Manager().DLCManager->GetDLCByKey(GetParam())->levelInterfaces)
      if (!entry->IsCredits) levels.push_back(entry->LevelId());
    return levels;
  }
};

TEST_P(WholeExpansion, IsPlayedInOneGoAndLeadsBackToTheTitle) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  LevelPlayer player{Player::Setup()};
  const std::vector<std::string> levels = Levels(player);
  if (levels.empty()) GTEST_SKIP() << "it has none yet";
  player.LookAtWorld(GetParam());
  player.Choose("Play");
  for (const std::string& level : levels) {
    AwaitLevel(player, level);
    if (HasFailure()) return;
    player.Solve();
    player.GoOn();
  }
  player.Arrive(GameStateType::Title);
  EXPECT_EQ(MenuManager::Instance()->GetMenu<TitleMenu>()->ActiveTheme()->Key(), GetParam()) << "where the player was";
}

TEST_P(WholeExpansion, GoesOnAfterEachLevelInWhichItWasKilled) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  const std::vector<std::string> levels = [] {
    LevelPlayer player{Player::Setup()};
    return Levels(player);
  }();
  for (const std::string& level : levels) {
    LevelPlayer player({.keepsSave = level != levels.front()});
    player.LookAtWorld(GetParam());
    player.Choose("Play");
    AwaitLevel(player, level);
    if (HasFailure()) return;
    player.Solve();
    player.Until("it is saved", [&] { return player.IsSaved(); });
  }
}

INSTANTIATE_TEST_SUITE_P(Of, WholeExpansion, testing::Values("DLC1", "DLC2"));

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
