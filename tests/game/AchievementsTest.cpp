// Achievements that any level can bring, and those for coming far. Each is earned by playing.
#include <filesystem>

#include "engine/platform/DesktopServices.h"
#include "engine/platform/Files.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/services/achievements/AchievementList.h"
#include "game/services/achievements/LevelSpecificAchievementChecker.h"
#include "game/services/achievements/ProgressCheckers.h"
#include "tests/Account.h"
#include "tests/levels/LevelPlayer.h"

namespace {

using Names = Account::Names;

struct Achiever : LevelPlayer {
  using LevelPlayer::LevelPlayer;

  LevelList LevelsOf(const std::string& part) {  // an expansion's key, a chapter's card, or the campaign
    const LevelManager& all = *Manager().levelManager;
    if (const DLCDetails* expansion = Manager().DLCManager->GetDLCByKey(part)) return expansion->levelInterfaces;
    for (const LevelInterface* card : all.GetAllChapterInterfaces())
      if (card->LevelId() == part) return all.LevelInterfacesWith(card->ChapterDetails.levelIndicesInChapter);
    return all.LevelInterfaces;
  }
  // As if all solutions of these levels had been found, but for one of the running level.
  void HasSolved(const LevelList& levels) {
    for (const LevelInterface* level : levels) {
      SaveData& save = *SaveSystem::data;
      if (!save.LevelHasCompletionData(*level)) save.CreateLevelCompletionData(*level);
      const int missing = level->LevelId() == Level()->LevelId();
      auto& solutions = save.GetLevelCompletionData(*level)->solutions;
      solutions.clear();
      for (int i = missing; i < level->SolutionCount; ++i) solutions.push_back({"Earlier_" + std::to_string(i)});
    }
  }
};

struct Case {
  const char* level;
  const char* solvedBefore;
  Names earned;
};
void PrintTo(const Case& c, std::ostream* out) { *out << c.level << " after " << c.solvedBefore; }

struct Progress : testing::TestWithParam<Case> {};

TEST_P(Progress, IsAchievedWithTheLastSolution) {
  Achiever player(GetParam().level);
  const std::string before = GetParam().solvedBefore;
  player.HasSolved(before.empty() ? LevelList{player.Level()} : player.LevelsOf(before));
  const Account account;
  player.Solve();
  player.Wait(0.5f);
  EXPECT_EQ(account.Earned(), GetParam().earned);
}

INSTANTIATE_TEST_SUITE_P(
    Of, Progress,
    testing::Values(Case{"Dewy Web", "", {}}, Case{"Pencils", "", {"MULTIPLE_SOLUTIONS_FOUND"}},
                    Case{"Picture Blocks", "", {"MULTIPLE_SOLUTIONS_FOUND", "UNIQUE_TRIPLE_SOLVE"}},
                    Case{"Dewy Web", "Chapter 1", {"BRNDL_CHAPTER1_COMPLETE", "BRNDL_CHAPTER1_100"}},
                    Case{"Ladder", "Chapter 2", {"BRNDL_CHAPTER2_COMPLETE", "BRNDL_CHAPTER2_100"}},
                    Case{"Wall Plates", "Chapter 3", {"BRNDL_CHAPTER3_COMPLETE", "BRNDL_CHAPTER3_100"}},
                    Case{"Tin", "Chapter 4", {"BRNDL_CHAPTER4_COMPLETE", "BRNDL_CHAPTER4_100"}},
                    Case{"Shelf", "Chapter 5", {"BRNDL_CHAPTER5_COMPLETE", "BRNDL_CHAPTER5_100"}},
                    Case{"Thank You",
                         "Campaign",
                         {"BRNDL_CAMPAIGN_COMPLETE", "BRNDL_CAMPAIGN_NO_HINT", "BRNDL_CAMPAIGN_NO_SKIP",
                          "BRNDL_CAMPAIGN_100"}},
                    Case{"Tins", "DLC1", {"DLC1_COMPLETE", "DLC1_COMPLETE_100"}},
                    Case{"Last Star", "DLC2", {"DLC2_COMPLETE_100"}}));

TEST(Achievements, OfAnExpansionAwaitItsLastLevel) {
  Achiever player("Crackers");
  LevelList before = player.LevelsOf("DLC1");
  before.pop_back();
  player.HasSolved(before);
  const Account account;
  player.Solve();
  player.Wait(0.5f);
  EXPECT_EQ(account.Earned(), Names());
}

TEST(Achievements, OfAnExpansionAreAlsoEarnedByWhoeverSkipsItsLastLevel) {
  Achiever player("Keepsakes");
  player.HasSolved(player.LevelsOf("DLC1"));
  const Account account;
  player.Pause();
  player.Arrive(GameStateType::Menu);
  player.Choose("Skip");
  player.Arrive(GameStateType::Title);
  EXPECT_EQ(account.Earned(), (Names{"DLC1_COMPLETE", "HINTS_LET_IT_BE"}));
}

TEST(Achievements, OfTheCampaignAskForNeitherHintsNorSkips) {
  Achiever player("Thank You");
  player.HasSolved(player.LevelsOf("Campaign"));
  SaveSystem::data->levelCompletionData[3].hintUsed = true;
  SaveSystem::data->levelCompletionData[7].skipped = true;
  const Account account;
  player.Solve();
  EXPECT_EQ(account.Earned(), (Names{"BRNDL_CAMPAIGN_COMPLETE", "BRNDL_CAMPAIGN_100"}));
}

TEST(Achievements, OfAnExpansionsStoryAreEarnedByReachingItsCredits) {
  for (const bool skips : {false, true}) {
    LevelPlayer player("Last Star");
    const Account account;
    if (skips) {
      player.Pause();
      player.Arrive(GameStateType::Menu);
      player.Choose("Skip");
    } else {
      player.Solve();
      EXPECT_EQ(account.Earned(), Names());
      player.GoOn();
    }
    player.GoesOnTo("Night at Sea");
    player.Wait(2);
    EXPECT_EQ(account.Earned(), skips ? (Names{"DLC2_COMPLETE", "HINTS_LET_IT_BE"}) : Names{"DLC2_COMPLETE"});
  }
}

TEST(Achievements, AskForAllLevelsInWhichSomethingHasToGo) {
  Achiever player("Breakfast Tray");
  const LevelManager& all = *player.Manager().levelManager;
  LevelList others = all.LevelInterfaces;
  std::erase_if(others, [](const LevelInterface* level) {
    return level->LevelId() != "Basil" && level->LevelId() != "Geranium";
  });
  player.HasSolved(others);
  const Account account;
  player.Solve();
  EXPECT_EQ(account.Earned(), Names{"UNIQUE_SWEEP"});
}

TEST(Achievements, CountTidiedThingsOnFromWhatTheAccountSays) {
  Achiever player("Buttons");
  const Account account(
      {{"TIDY_ITEMS_100", 95}, {"TIDY_ITEMS_250", 97}, {"TIDY_ITEMS_500", 99}, {"TIDY_ITEMS_1000", 99}});
  player.Solve();
  EXPECT_EQ(account.Earned(), (Names{"TIDY_ITEMS_100", "TIDY_ITEMS_250", "TIDY_ITEMS_500", "TIDY_ITEMS_1000"}));
}

TEST(Achievements, GrowWithTidiedThingsInWholePercent) {
  Achiever player("Pencils");
  const Account account({{"TIDY_ITEMS_100", 94}, {"TIDY_ITEMS_250", 100}, {"TIDY_ITEMS_500", 1}});
  player.Solve();
  EXPECT_EQ(account.Earned(), Names{});
  EXPECT_TRUE(std::ranges::count(account.Calls(), "report TIDY_ITEMS_100 99"));
  EXPECT_TRUE(std::ranges::count(account.Calls(), "report TIDY_ITEMS_500 2")) << "five more";
}

TEST(Achievements, AreNotLostWhenAWonLevelIsLeftDuringItsEnding) {
  for (const char* way : {"Start Over", "Title Screen"}) {
    Achiever player("Tin");
    player.HasSolved(player.LevelsOf("Chapter 4"));
    const Account account({{"TIDY_ITEMS_100", 99}});
    for (const Move& move : std::ranges::find(LevelSolution::All(), "Tin", &LevelSolution::level)->moves) move(player);
    player.Pause();
    player.Arrive(GameStateType::Menu);
    EXPECT_FALSE(player.Level()->Completed());
    player.Choose(way);
    EXPECT_EQ(account.Earned(), (Names{"BRNDL_CHAPTER4_COMPLETE", "BRNDL_CHAPTER4_100", "TIDY_ITEMS_100"})) << way;
  }
}

TEST(Achievements, CountSkippedLevels) {
  Achiever player("Dewy Web");
  const Account account({{"BRNDL_CAMPAIGN_SKIP_ALL", 99}});
  player.Arrive(GameStateType::Game);
  player.Pause();
  player.Arrive(GameStateType::Menu);
  player.Choose("Skip");
  player.Until("it is skipped", [&] { return player.Level()->LevelId() != "Dewy Web"; });
  EXPECT_EQ(account.Earned(), (Names{"HINTS_LET_IT_BE", "BRNDL_CAMPAIGN_SKIP_ALL"}));
}

TEST(Achievements, AreKeptByAComputerWithoutAnyService) {
  LevelPlayer player("Pencils");
  GameService& service = *Device::Get().gameService;
  service.SignIn();
  World::TheOne<MobileAchievementManager>()->StandUpAchievements();
  player.Solve();
  const std::vector<GameService::Achievement> kept = service.Achievements().await_resume();
  EXPECT_EQ(std::ranges::find(kept, "TIDY_ITEMS_100", &GameService::Achievement::id)->percent, 5) << "with the tail";
}

// A count is kept in whole percent, rounded down. What was counted must still be there after a new start.
TEST(Achievements, ASmallBeginningIsNotLost) {
  using Manager = MobileAchievementManager;
  for (int target : {1, 3, 7, 30, 75, 100})
    for (int count = 0; count <= target; ++count)
      EXPECT_EQ(Manager::GetProgressFromRemoteAchievementPercentage(
                    Manager::ConvertLocalProgressToAchievementPercentage(count, target), target),
                count)
          << "of " << target;
}

TEST(Achievements, KeepUpWithTheLevelsThatThereAre) {
  Achiever player("");
  const auto skipped = std::ranges::find(World::TheOne<MobileAchievementManager>()->localAchievements,
                                         Achievement::BRNDL_CAMPAIGN_SKIP_ALL, &AchievementData::m_eAchievementID);
  LevelList house = player.LevelsOf("Campaign");
  std::erase_if(house, [](const LevelInterface* level) { return level->SolutionCount == 0; });  // the credits
  EXPECT_EQ(skipped->mobileAchievementTarget, static_cast<int>(house.size()));

  const LevelList atSea = player.LevelsOf("DLC2");
  const LevelInterface* const bonus = atSea.back();  // the only one behind the credits
  EXPECT_EQ(World::TheOne<SpecificLevelFinishedAchievement>()->AchievementLevelInterface->LevelId(), bonus->LevelId());
  EXPECT_TRUE(atSea[atSea.size() - 2]->IsCredits);
}

TEST(Achievements, AreEachEarnedInATest) {
  const LevelPlayer player("");
  std::string tests;
  for (const auto& file : std::filesystem::recursive_directory_iterator(std::string(CONTENT) + "/../tests"))
    if (file.path().extension() == ".cpp") {
      const std::string text = *Files::Read(file.path().string());
      if (text.find(".Earned()") != std::string::npos) tests += text;
    }
  for (const AchievementData& data : World::TheOne<MobileAchievementManager>()->localAchievements) {
    const std::string& id = data.androidAchievementID;
    EXPECT_NE(tests.find('"' + id + '"'), std::string::npos) << id;
  }
}

TEST(Achievements, AreEachListedOnceAndHaveTheirTexts) {
  const LevelPlayer player("");
  Names ids;
  for (const AchievementData& data : World::TheOne<MobileAchievementManager>()->localAchievements) {
    const std::string& id = data.androidAchievementID;
    EXPECT_TRUE(ids.insert(id).second) << id;
    for (const char* text : {"", "_text"}) EXPECT_NE(LocalizedText("Achievements", id + text).Text(), "") << id;
  }
  EXPECT_EQ(ids.size(), 65u);
  const auto& desktop = dynamic_cast<const DesktopGameService&>(*Device::Get().gameService);
  EXPECT_EQ(desktop.knownAchievements.size(), ids.size()) << "or it keeps none";
}

// ---- Their list, which the title opens

struct AchievementScreen : testing::TestWithParam<With> {};

TEST_P(AchievementScreen, ShowsWhatIsEarnedFirstAndScrollsToAllElse) {
  LevelPlayer player("", GetParam());
  EXPECT_FALSE(player.Thing("Awards").IsActive()) << "nobody is signed in";
  GameService& service = *Device::Get().gameService;
  service.SignIn();
  service.ReportAchievement("UNIQUE_SWEEP", 100);
  service.ReportAchievement("TIDY_ITEMS_250", 52);
  player.Choose("Settings");
  player.Arrive(GameStateType::Settings);
  player.Choose("Back");
  player.Arrive(GameStateType::Title);
  player.Choose("Awards");
  player.Wait(1);

  const SceneObject& screen = MenuManager::Instance()->modalWindow->object();
  const auto* list = screen.GetInChildren<AchievementList>();
  ASSERT_TRUE(list);
  EXPECT_EQ(list->count->text, "1/65");
  const std::vector<AchievementEntry*> entries = list->object().AllInChildren<AchievementEntry>();
  ASSERT_EQ(entries.size(), 65u);
  EXPECT_EQ(entries[0]->title->text, "Clean Sweep");
  for (const AchievementEntry* entry : entries) {
    EXPECT_EQ(entry->rosette->IsActive(), entry == entries[0]) << entry->title->text;
    EXPECT_EQ(entry->progress->IsActive(), entry->description->text == "Put 250 things in their place.");
  }

  const auto* window = screen.GetInChildren<ScrollView>();
  if (GetParam() == With::Mouse) player.hand.TurnWheel(-3);  // where it has pressed the button, beside the sheet
  else if (GetParam() == With::Finger) player.DragByFinger({0, -2}, {0, 1.5f});
  else
    for (int i = 0; i < 8; ++i) player.PressButton("S", "dpdown"), player.Wait(0.4f);
  player.Wait(0.5f);
  EXPECT_GT(window->Position(), 0.02f);
  EXPECT_TRUE(MenuManager::Instance()->ModalActive());
  if (GetParam() == With::Mouse || GetParam() == With::Finger) player.Choose("Close");
  else player.PressButton("Escape", "start");
  player.Wait(1);
  EXPECT_FALSE(MenuManager::Instance()->ModalActive());
}

INSTANTIATE_TEST_SUITE_P(With, AchievementScreen, kAllDevices, NameOf);

}  // namespace
