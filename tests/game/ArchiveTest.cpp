// The archive of past winters, and the drawer that leads there.
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/daily/RuzirEdozSpecialEvent.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/levelselect/ArchiveMenu.h"
#include "game/menus/levelselect/LevelIcon.h"
#include "game/menus/levelselect/LevelsTrack.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// The game after two winters with two evenings each.
struct Winters : LevelPlayer {
  explicit Winters(With device = With::Mouse) : LevelPlayer("", device) {
    for (const int year : {2024, 2025}) Add(year, {"pencils", "shelf"});
    Manager().ArchiveManager->Init();
    GoToTitle();
  }

  void Add(int year, const std::vector<std::string>& evenings) {
    auto& winter = *NewObject("Winter")->Add<RuzirEdozSpecialEvent>();
    winter.eventTitle = "Winter " + std::to_string(year);
    winter.startDate = DateTime(year, 12, 18),
    winter.endDate = winter.startDate.PlusDays(static_cast<int>(evenings.size()));
    winter.archiveBackgroundColor = Color::Hex(year % 2 ? 0x2f3457 : 0x4a3257);
    RuzirEdozManager& days = *Manager().RuzirEdozManager;
    for (const std::string& evening : evenings) {
      auto& entry = *NewObject(evening + " " + std::to_string(year))->Add<LevelInterface>();
      entry.ContentKey = "levels/" + evening, entry.LevelIndex = ++m_lastIndex;
      entry.SolutionCount = 1, entry.IsArchived = true, entry.UnlockedIcon = "star_found";
      entry.DailyDates = {winter.startDate.PlusDays((m_lastIndex - 1) % 2)};
      days.ruzirEdozInterfaces.push_back(&entry);
    }
    days.specialEvents.push_back(&winter);
  }
  void GoToTitle() {  // anew: what it shows is decided as it comes
    Manager().SetGameState<Settings_GameState>();
    Arrive(GameStateType::Settings);
    Manager().SetGameState<Title_GameState>();
    Arrive(GameStateType::Title);
    Wait(0.5f);
  }
  void Open() {
    Choose("Winters");
    Arrive(GameStateType::Archive);
    Wait(0.5f);
  }
  void Play(const std::string& level) {
    Choose(level);
    Begins(level);
  }
  void Begins(const std::string& level) {
    Until(level.c_str(), [&] { return Level() && Level()->LevelId() == level && Level()->interactable(); });
  }
  void Solve() {  // the running level, without its moves, and on
    ::Level& level = *Level()->Level();
    level.conditionMet = true, level.solvedSolutionId = "Solved_0";
    Manager().levelManager->LevelComplete(*Level(), "Solved_0");
    GoOn();
  }
  ArchiveMenu& Archive() { return *MenuManager::Instance()->GetMenu<ArchiveMenu>(); }

 private:
  int m_lastIndex = 900;
};

struct ArchiveWith : testing::TestWithParam<With> {};

TEST_P(ArchiveWith, LeadsFromTheDrawerIntoALevelAndBack) {
  Winters player(GetParam());
  player.Open();
  EXPECT_EQ(player.Archive().menuTitle->text, "Winter 2025");
  EXPECT_EQ(player.Archive().Sections[1].TrackStartIndex, 2);
  for (const LevelIcon* icon : player.Archive().levelsTrack->trackItems) EXPECT_TRUE(icon->isUnlocked);
  player.Play("shelf 2025");
  player.Pause();
  player.Arrive(GameStateType::Menu);
  player.Choose("Levels");
  player.Arrive(GameStateType::Archive);
  player.Wait(0.5f);
  player.Choose(player.Archive().closeButton->object());
  player.Arrive(GameStateType::Menu);
  player.Choose("Title Screen");
  player.Arrive(GameStateType::Title);
  player.Wait(0.5f);
  player.Open();
  player.Choose(player.Archive().closeButton->object());
  player.Arrive(GameStateType::Title);
}

INSTANTIATE_TEST_SUITE_P(With, ArchiveWith, kAllDevices, NameOf);

TEST(Archive, GoesOnToTheWinterBeforeAndEndsWhereItBegan) {
  Winters player;
  player.Open();
  player.Play("shelf 2025");
  for (const char* next : {"pencils 2024", "shelf 2024"}) {
    player.Solve();
    player.Begins(next);
  }
  player.Solve();
  player.Arrive(GameStateType::Archive);
  EXPECT_EQ(player.Archive().completionPercentageText->text, "3/4 (75%)");
  EXPECT_EQ(player.Manager().RuzirEdozManager->DailyCompleteCount(), 0) << "they are no days any more";
  EXPECT_EQ(SaveSystem::ReadFile()->archiveCompletionData.size(), 3u);
}

TEST(Archive, IsOutOfReachWhileItIsEmpty) {
  DevicePlayer player(With::Mouse);
  EXPECT_FALSE(player.Thing("Red Paper").IsActive());
  player.Click(player.At("Stuck Drawer"));
  player.Wait(1);
  EXPECT_EQ(player.Manager().GameState->GameStateType(), GameStateType::Title);
}

}  // namespace
