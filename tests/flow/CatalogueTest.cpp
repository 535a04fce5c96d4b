#include "engine/core/World.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "tests/TestFolder.h"
#include "tests/flow/Game.h"

TEST(Catalogue, TheArchiveGoesFromTheNewestSeasonToTheOldest) {
  Game game;
  ArchiveManager& archive = *game.Manager().ArchiveManager;
  std::vector<std::string> titles;
  for (const auto& group : archive.ArchiveGroups) titles.push_back(group.GroupTitle);
  EXPECT_EQ(titles, (std::vector<std::string>{"Spring", "Winter"}));

  std::vector<int> played;  // each level once, though two of them occur twice
  LevelInterface* level = archive.ArchiveLevels().front();
  for (int next = level->LevelIndex; next > 0; next = archive.GetNextArchiveLevelIndex(*level)) {
    played.push_back(next);
    level = game.Levels().GetLevelInterface(next);
  }
  EXPECT_EQ(played, (std::vector<int>{32, 30, 31}));
}

TEST(Catalogue, TheLastArchiveLevelLeadsBackToTheArchive) {
  Game game;
  SaveSystem::data->playerPrefs.showRetryMenu = false;
  game.Levels().levelIndex = 31;
  game.Play("Frostmantle_Wreath");
  game.Place({"Red", "Blue"});
  game.Until("the archive", [&] { return game.Manager().GameState->GameStateType() == GameStateType::Archive; });
  EXPECT_FALSE(game.Level());
}

TEST(Catalogue, SeasonalLevelsOfOlderSavesMoveToTheArchive) {
  {
    Game game;
    for (const char* id : {"Frostmantle_Cookies", "Lantern"})
      SaveSystem::data->levelCompletionData.push_back({.levelId = id, .solutions = {{"Old_5"}}});
    SaveSystem::SaveGame();
  }
  Game game({.keepsSave = true});
  EXPECT_EQ(game.Levels().GetLevelInterface(30)->SolutionsFoundCount(), 3);
  EXPECT_EQ(game.Levels().GetLevelInterface(32)->SolutionsFoundCount(), 0);
  EXPECT_EQ(SaveSystem::data->archiveCompletionData.size(), 2u);
  EXPECT_EQ(SaveSystem::data->GetAllSolvedSolutionsCount(), 0);
}

TEST(Catalogue, EnteringAnExpansionUnlocksItsFirstLevelOnce) {
  Game game;
  DLCManager& expansions = *game.Manager().DLCManager;
  EXPECT_EQ(SaveSystem::data->installedDlc, std::vector<std::string>{"Garden"});
  EXPECT_FALSE(expansions.DLCActive());
  for (int i = 0; i < 2; ++i) {
    expansions.DLCMenuSelected("Garden");
    EXPECT_EQ(expansions.CurrentDLC()->CompletionInfo().CompletionPercentageString(), "0/2 (0%)");
    EXPECT_EQ(expansions.CurrentDLC()->CompletionInfo().UnlockedCount(), 1);
    EXPECT_EQ(SaveSystem::data->levelCompletionData.size(), 2u);
  }
  expansions.DLCMenuSelected("Gardne");
  EXPECT_EQ(game.log.warnings.back(), "there is no expansion \"Gardne\"");
}

TEST(Catalogue, AMistakeIsToldWithItsEntrysLine) {
  struct Case {
    const char *entry, *error;
  };
  for (const Case& c :
       {Case{R"("LevelInterface": { "LevelIndex": 0 })", "\"Desk\" has the same LevelIndex, 0"},
        Case{R"("LevelInterface": { "UnlockedIcon": "stra" })", "no picture \"stra\"; did you mean \"star\"?"},
        Case{R"("at": [0, 0])", "it has no LevelInterface"}}) {
    TestFolder folder;
    folder.Write("main.json", R"({ "LevelManager": { "LevelInterfaces": "campaign" } })");
    folder.Write("campaign.json",
                 std::string("{ \"name\": \"Campaign\", \"children\": [\n") +
                     "{ \"LevelInterface\": {}, \"each\": [{ \"name\": \"Desk\" }, { \"name\": \"Lid\" }] },\n" +
                     "{ \"name\": \"Tin\", " + c.entry + " }\n] }");
    World world;
    LogCatcher log;
    Content(folder.path).GetTemplate("main");
    EXPECT_EQ(log.errors, std::vector{std::string("campaign.json:3: Campaign > Tin: ") + c.error});
  }
}

TEST(Catalogue, AnIndexThatTwoCataloguesUseIsAnError) {
  Game game;
  game.Manager().DLCManager->DLCInfo[0].levelInterfaces[0]->LevelIndex = 1;
  game.Levels().GetLevelInterface("Seeds");
  EXPECT_EQ(game.log.errors, std::vector<std::string>{R"("Seeds" has the same LevelIndex as "Blocks", 1)"});
}

TEST(Catalogue, AChapterHasAllLevelsUpToTheNextOne) {
  TestFolder folder;
  folder.Write("main.json", R"({ "LevelManager": { "LevelInterfaces": "campaign" } })");
  folder.Write("campaign.json", R"({ "name": "Campaign", "children": [
    { "name": "Morning", "LevelInterface": { "LevelType": "Chapter" } },
    { "name": "Desk", "LevelInterface": {} },
    { "name": "Tin", "LevelInterface": {} },
    { "name": "Evening", "LevelInterface": { "LevelType": "Chapter" } },
    { "name": "Lamp", "LevelInterface": {} },
    { "name": "Dream", "LevelInterface": { "SolutionCount": 0 } },
    { "name": "End", "LevelInterface": { "IsCredits": true } }
  ] })");
  World world;
  Content content(folder.path);
  const LevelList& levels = content.GetTemplate("main")->Get<LevelManager>()->LevelInterfaces;
  EXPECT_EQ(levels[0]->ChapterDetails.levelIndicesInChapter, (std::vector{1, 2}));
  EXPECT_EQ(levels[3]->ChapterDetails.levelIndicesInChapter, (std::vector{4, 5}));
  EXPECT_EQ(levels[3]->ChapterDetails.chapterNumber, 2);
  std::vector<int> solutions;
  for (const LevelInterface* level : levels) solutions.push_back(level->SolutionCount);
  EXPECT_EQ(solutions, (std::vector{0, 1, 1, 0, 1, 0, 0}));
}
