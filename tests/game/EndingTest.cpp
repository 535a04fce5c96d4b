// From the last level through the credits back to the title, and what is there from then on.
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/TitleMenu.h"
#include "game/menus/success/RetryMenu.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct Ending : testing::TestWithParam<With> {};

TEST_P(Ending, LeadsThroughTheCreditsToATitleThatOffersShufflePlay) {
  LevelPlayer player("Thank You", GetParam());
  EXPECT_FALSE(player.Thing("Shuffle").IsActive());
  player.Solve();
  player.GoOn();
  player.GoesOnTo("Credits");
  player.SeeCredits();
  EXPECT_FALSE(player.Level());
  EXPECT_FALSE(player.Thing("Begin Here").IsActive());
  const std::shared_ptr<SaveData> saved = SaveSystem::ReadFile();
  EXPECT_TRUE(saved->newGamePlus);
  EXPECT_EQ(saved->GetAllSolvedSolutionsCount(), 1);

  player.Choose("Shuffle");
  player.Until("any level", [&] { return player.Level() && player.Level()->interactable(); });
  EXPECT_FALSE(player.Level()->IsChapter() || player.Level()->IsCredits);
}

INSTANTIATE_TEST_SUITE_P(With, Ending, kAllDevices, NameOf);

TEST(Ending, NoHandIsSeenUntilItIsTheCats) {
  LevelPlayer player("Thank You");
  player.Solve();
  for (int frame = 0; frame < 400; ++frame, player.Frames())
    ASSERT_FALSE(GameCursor::Input()->cursorActive()) << frame << " frames later";
}

TEST(Ending, InShufflePlayTheHandIsBackForTheMenu) {
  LevelPlayer player("");
  LevelManager& levels = *player.Manager().levelManager;
  for (LevelInterface* level : levels.LevelInterfaces)
    if (level->LevelId() == "Thank You") SaveSystem::data->SaveLevelData(*level, "");
  SaveSystem::data->seenMultipleSolutionTutorial = SaveSystem::data->seenColourAssistPrompt = true;
  MenuManager::Instance()->GetMenu<TitleMenu>()->ShuffleMode();
  player.Until("the level", [&] { return player.Level() && player.Level()->interactable(); });
  player.Solve();
  player.Until("the bar", [] { return MenuManager::Instance()->GetMenu<RetryMenu>()->IsReady(); });
  EXPECT_TRUE(GameCursor::Input()->cursorActive());
}

TEST(KilledGame, GoesOnWithTheCreditsUnlessTheyWereSeen) {
  for (const bool hasBegun : {false, true}) {
    {
      LevelPlayer player("Thank You");
      player.Solve();
      player.Until("it is saved", [] { return SaveSystem::ReadFile()->newGamePlus; });
      if (hasBegun) {
        player.GoOn();
        player.GoesOnTo("Credits");
        player.Wait(5);
      }
    }
    LevelPlayer again({.keepsSave = true});
    again.Click(again.At("Play"));
    again.Until("the credits", [&] { return again.Level() && again.Level()->IsCredits; });
    again.SeeCredits();
    again.Click(again.At("Play"));  // and from now on from the beginning
    again.Until("a level", [&] { return again.Level(); });
    EXPECT_EQ(again.Level()->LevelIndex, 0);
  }
}

}  // namespace
