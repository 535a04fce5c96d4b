#include "game/flow/LevelsCompletionInfo.h"
#include "tests/flow/Game.h"

namespace {

// What the save remembers of the campaign: a card, Blocks with one solution, Pencils with two, Stamps, the credits.
struct Progress : testing::Test {
  Game game;
  SaveData& save = *SaveSystem::data;
  LevelInterface& Level(const char* id) { return *game.Levels().GetLevelInterface(id); }
};

TEST_F(Progress, EachSolutionCountsOnce) {
  LevelInterface& pencils = Level("Pencils");
  save.SaveLevelData(pencils, "Up", true);
  EXPECT_EQ(pencils.SolutionsFoundCount(), 0) << "this only unlocks the level";
  for (const char* solution : {"Up", "Up", "Forced", "", "Down"}) save.SaveLevelData(pencils, solution, true);
  EXPECT_EQ(pencils.SolutionsFoundCount(), 2);
  save.SaveLevelData(Level("Start"), "Any", true);
  EXPECT_EQ(save.GetAllSolvedSolutionsCount(), 2) << "a card has no solutions";
}

TEST_F(Progress, OldSolutionsOfALevelThatHasChangedFillItsStarsAndNoOthers) {
  for (const char* solution : {"Old", "Older", "New", "Newer"}) {
    save.SaveLevelData(Level("Blocks"), "");
    save.SaveLevelData(Level("Blocks"), solution, true);
  }
  save.SaveLevelData(Level("Pencils"), "");
  EXPECT_EQ(Level("Blocks").SolutionsFoundCount(), 1);
  EXPECT_EQ(LevelsCompletionInfo({1, 2}).CompletionPercentageString(), "1/3 (34%)");
}

TEST_F(Progress, FiguresOfSeveralLevels) {
  LevelsCompletionInfo figures({0, 1, 2});
  EXPECT_EQ(figures.LevelsCount(), 3);
  EXPECT_EQ(figures.CompletionPercentageString(), "0/3 (0%)");
  EXPECT_TRUE(figures.AllLevelsSolved()) << "locked ones don't count";
  for (const char* id : {"Blocks", "Pencils"}) save.SaveLevelData(Level(id), "");
  EXPECT_EQ(figures.UnsolvedCount(), 2);
  EXPECT_EQ(figures.FirstUnsolvedLevel()->LevelId(), "Blocks");
  EXPECT_EQ(figures.LastUnlockedLevel()->LevelId(), "Pencils");
  EXPECT_TRUE(figures.IsFullyUnlocked());
  save.SaveLevelData(Level("Pencils"), "Up", true);
  EXPECT_EQ(figures.CompletionPercentageString(), "1/3 (34%)");
  EXPECT_EQ(save.GetLevelCompletionData(std::vector{2, 3}, false).at(0).solutions.size(), 1u);
  save.SaveLevelData(Level("Pencils"), "Down", true);
  EXPECT_FALSE(figures.AllSolutionsFound());
  save.SaveLevelData(Level("Blocks"), "Any", true);
  EXPECT_TRUE(figures.AllSolutionsFound());
  EXPECT_EQ(save.GetLevelsCompletionPercentage({&Level("Start")}), 0);
}

TEST_F(Progress, TheGameGoesOnAtTheNewestLevelAndAfterTheEndAtTheLastPlayedOne) {
  game.Play("Blocks");
  save.SaveLevelData(Level("Stamps"), "", true);
  EXPECT_EQ(save.GetContinueIndex(), Level("Stamps").LevelIndex);
  save.SaveLevelData(Level("End"), "", true);
  EXPECT_TRUE(save.newGamePlus);
  EXPECT_EQ(save.GetContinueIndex(), Level("Blocks").LevelIndex);
  save.UpdateLastPlayedLevel(Level("End"));
  EXPECT_EQ(save.GetContinueIndex(), Level("End").LevelIndex) << "the player hasn't seen them yet";
  game.Levels().StopGame(false);
  game.Levels().StartLevel(Level("End").LevelIndex, true, false, -1);
  EXPECT_EQ(save.GetLastPlayedLevelEntry("Campaign"), nullptr) << "the credits are no place to go back to";
  EXPECT_EQ(save.GetContinueIndex(), 0);
}

}  // namespace
