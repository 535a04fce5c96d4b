// The week in which the cat tears the paper off a lantern each evening, and what becomes of it.
//   SHOTS=folder ./test --gtest_filter='LongestNight*'    keeps pictures of it on several kinds of screen
#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/maths/DateTime.h"
#include "engine/ui/Label.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/daily/RuzirEdozSpecialEvent.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"
#include "game/menus/MenuManager.h"
#include "game/menus/daily/RuzirEdozLevelIcon.h"
#include "game/menus/daily/RuzirEdozMenu.h"
#include "game/menus/widgets/ToggleableImage.h"
#include "tests/DevicePlayer.h"

namespace {

constexpr int kRoof = 5;  // the lantern of the 22nd

// An evening of December 2027.
struct Winter : DevicePlayer {
  explicit Winter(int day, With device = With::Mouse, Setup setup = {})
      : DevicePlayer(device, (DateTime::SetNow(DateTime(2027, 12, day, 18)), setup)) {
    Save().seenDTStreakTutorial = Save().seenDTAllBadgesEarnedPrompt = true;
    Days().PerformBadgesCountReductionUnlock = false;
  }
  ~Winter() {
    DateTime::SetNow({});
    EXPECT_EQ(log.errors, std::vector<std::string>());
  }

  SaveData& Save() { return *SaveSystem::data; }
  RuzirEdozManager& Days() { return *Manager().RuzirEdozManager; }
  RuzirEdozMenu& Menu() { return *MenuManager::Instance()->GetMenu<RuzirEdozMenu>(); }
  SceneObject& Event() { return *Days().RuzirEdozSpecialEvent()->IconsContainer; }
  std::string Tag() { return Days().RuzirEdozSpecialEvent()->CompletedDailiesCount->text; }
  std::string Open() {  // the numbers of the lanterns that are
    std::string open;
    for (const auto* lantern : Event().AllInChildren<RuzirEdozLevelIcon>())
      if (lantern->Opened()) open += lantern->object().name.back();
    return open;
  }
  int WindowsLit() {
    return static_cast<int>(std::ranges::count_if(Event().Child("Its Windows")->AllInChildren<ToggleableImage>(),
                                                  [](auto* window) { return window->isOn; }));
  }

  void Enter() {
    Choose("Post");
    Arrive(GameStateType::RuzirEdoz);
  }
  void Play(int lantern) {
    Choose("Lantern " + std::to_string(lantern));
    Until("the day begins", [&] { return Level() && Level()->interactable(); });
  }
  void Solve() {  // the running day, without its moves
    Level()->Level()->conditionMet = true, Level()->Level()->solvedSolutionId = "Solved_0";
    Manager().levelManager->LevelComplete(*Level(), "Solved_0");
    Arrive(GameStateType::RuzirEdoz);
  }
  void Leave() {
    Until("the player is free", [&] { return Menu().Interactive() && !MenuManager::Instance()->IsTransitioning(); });
    Choose("Leave Street");
    Arrive(GameStateType::Title);
  }
};

TEST(LongestNight, OpensALanternForEachEveningThatHasCome) {
  Winter player(20);
  player.Days().SetDailyDetails({.levelIndex = 531, .opened = true, .dateString = "2027-12-19"});
  player.Enter();
  EXPECT_EQ(player.Menu().TitleText->text, "The Longest Night");
  EXPECT_FALSE(player.Menu().LetterIsThere());
  EXPECT_EQ(player.Open(), "2");
  player.Until("the first one opens", [&] { return player.Open() == "12"; }, 1);
  player.Until("that of today", [&] { return player.Open() == "123"; }, 0.75f);
  player.Wait(3);
  EXPECT_EQ(player.Open(), "123");
  player.Choose("Lantern 4");
  player.Wait(2);
  EXPECT_FALSE(player.Level()) << "its evening is still to come";
  player.Leave();
  player.Enter();
  EXPECT_EQ(player.Open(), "123") << "what is open stays so";

  DateTime::SetNow(DateTime(2027, 12, 21));
  player.Until("the next one opens at midnight", [&] { return player.Open() == "1234"; }, 1);
  player.Leave();
}

TEST(LongestNight, LeavesTheOtherLanternsToTheNextVisit) {
  Winter player(24);
  player.Enter();
  player.Until("a lantern opens", [&] { return player.Open() == "1"; });
  player.Leave();
  player.Wait(5);
  player.Enter();
  EXPECT_LT(player.Open().size(), 4u);
  player.Choose("Lantern 7");  // who can't wait tears it open
  EXPECT_EQ(player.Open().back(), '7');
  player.Until("all are open", [&] { return player.Open() == "1234567"; });
  player.Wait(1);
  EXPECT_EQ(player.Thing("Lantern 7").Get<Animator>()->CurrentState().name, "Open") << "it is torn open once";
  player.Leave();
}

TEST(LongestNight, TellsOfAFullBlanketWithoutTheStreetThatItHides) {
  Winter player(20);
  player.Save().seenDTStreakTutorial = player.Save().seenDTAllBadgesEarnedPrompt = false;
  player.Save().ruzirEdozProgress.CompleteCount = 96;
  player.Enter();
  player.Until("it is told", [] { return MenuManager::Instance()->ModalActive(); });
  player.Wait(0.5f);
  player.Choose("Confirm");
  player.Until("a patch is to be chosen", [&] { return player.Save().seenDTAllBadgesEarnedPrompt; });
}

struct LanternRound : testing::TestWithParam<With> {};

TEST_P(LanternRound, LeadsIntoTheEveningAndBack) {
  Winter player(22, GetParam());
  player.Enter();
  player.Until("today's lantern is open", [&] { return player.Open() == "12345"; });
  player.Wait(1.5f);
  player.Play(kRoof);
  EXPECT_EQ(player.Level()->LevelId(), "A Roof with a Hole 2027");
  player.Pause();
  player.Arrive(GameStateType::Menu);
  player.Choose("Title Screen");
  player.Arrive(GameStateType::RuzirEdoz);
  player.Play(kRoof);
  player.Solve();
  EXPECT_EQ(player.Tag(), "0") << "its star is still to fly";
  EXPECT_EQ(player.WindowsLit(), 0);
  player.Until("a window lights up", [&] { return player.WindowsLit() == 1; });
  EXPECT_EQ(player.Tag(), "1");
  player.Leave();
}

INSTANTIATE_TEST_SUITE_P(With, LanternRound, kAllDevices, NameOf);

TEST(LongestNight, AMissedEveningCanBeCaughtUpOn) {
  Winter player(23);
  player.Enter();
  player.Until("all are open", [&] { return player.Open() == "123456"; });
  player.Play(kRoof);
  player.Solve();
  player.Until("it is counted", [&] { return player.WindowsLit() == 1; });
  player.Until("it is today again", [&] { return player.Days().DailyDateString() == "2027-12-23"; });
  EXPECT_TRUE(player.Days().GetRuzirEdozHistoryAtDate("2027-12-22")->complete);
  EXPECT_FALSE(player.Days().IsDailyComplete());
  EXPECT_EQ(player.Days().DailyCompleteCount(), 1);
  player.Leave();
}

TEST(LongestNight, IsKeptByTheArchiveOnceItIsOver) {
  {
    Winter player(22);
    player.Enter();
    player.Until("today's lantern is open", [&] { return player.Open() == "12345"; });
    player.Play(kRoof);
    player.Solve();
    player.Until("it is counted", [&] { return player.WindowsLit() == 1; });
    player.Leave();
    DateTime::SetNow(DateTime(2027, 12, 25));
    player.Frames(2);
    EXPECT_EQ(player.Manager().ArchiveManager->ArchiveLevels().size(), 7u) << "also without a restart";
  }
  Winter player(25, With::Mouse, {.keepsSave = true});
  player.Enter();
  EXPECT_TRUE(player.Menu().LetterIsThere()) << "the street is as always";
  EXPECT_TRUE(player.Thing("Folded Lanterns").IsActive());
  EXPECT_EQ(player.Menu().CompletedDailiesCount->text, "1");
  player.Leave();
  const LevelList& archive = player.Manager().ArchiveManager->ArchiveLevels();
  ASSERT_EQ(archive.size(), 7u);
  EXPECT_EQ(archive[kRoof - 1]->SolutionsFoundCount(), 1);
  EXPECT_EQ(archive[kRoof]->SolutionsFoundCount(), 0);
  player.Manager().levelManager->levelIndex = archive[kRoof - 1]->LevelIndex;  // as the level select does
  player.Manager().SetGameState<Gameplay_GameState>();
  player.Until("it is played again", [&] { return player.Level() && player.Level()->interactable(); });
  EXPECT_FALSE(player.Level()->IsRuzirEdoz());
  player.Manager().levelManager->GoToState(GameStateType::Title);
  player.Arrive(GameStateType::Title);
  EXPECT_EQ(player.Days().DailyCompleteCount(), 1);
}

TEST(LongestNight, IsLeftOutOfShufflePlayUntilItIsOver) {
  Winter player(19);
  LevelManager& levels = *player.Manager().levelManager;
  for (const char* unlocked : {"Tin", "The Key to the Larder 2027"})
    player.Save().SaveLevelData(*levels.GetLevelInterface(unlocked), "");
  auto isDrawn = [&] {
    std::vector<int> drawn;
    for (int i = 0; i < 20; ++i) drawn.push_back(levels.GetShuffledLevelIndex(true));
    return Helpers::Contains(drawn, levels.GetLevelInterface("The Key to the Larder 2027")->LevelIndex);
  };
  EXPECT_FALSE(isDrawn()) << "it would count as today's puzzle";
  DateTime::SetNow(DateTime(2027, 12, 25));
  player.Frames(2);
  EXPECT_TRUE(isDrawn());
}

TEST(LongestNight, HasALevelForEachEvening) {
  Winter player(24);
  for (const auto& winter : player.Days().specialEvents)
    for (int day = 0; day < winter->DayCount(); ++day) {
      const RuzirEdozDetails evening = player.Days().GetRuzirEdozDetailsAtDate(winter->startDate.PlusDays(day));
      const LevelInterface* level = player.Manager().levelManager->GetLevelInterface(evening.levelIndex);
      ASSERT_TRUE(level && level->IsArchived) << evening.dateString << " has a common day";
      EXPECT_TRUE(Helpers::Contains(Content::Get().Names(), level->ContentKey)) << level->ContentKey;
    }
  player.Enter();
  player.Until("all are open", [&] { return player.Open() == "1234567"; });
  for (int lantern = 1; lantern <= 7; ++lantern) {
    player.Play(lantern);
    player.Solve();
    player.Until("it is counted", [&] { return player.WindowsLit() == lantern; });
    player.Until("the player is free", [&] { return player.Menu().Interactive(); });
  }
  player.Leave();
}

// Each arrangement of the screen, to look at.
TEST(LongestNight, IsSeen) {
  if (!std::getenv("SHOTS")) GTEST_SKIP();
  for (Vec2 screen : {Vec2{1920, 1080}, {1024, 768}, {844, 390}}) {
    Winter player(22, With::Mouse, {.window = screen});
    player.Save().ruzirEdozProgress.CurrentStreak = player.Save().ruzirEdozProgress.LongestStreak = 17;
    player.Enter();
    for (int i = 1; i <= 12; ++i) player.Wait(0.3f), player.Look("night 1 opens " + std::to_string(i));
    player.Until("today's lantern is open", [&] { return player.Open() == "12345"; });
    player.Wait(3);
    player.Look("night 2 open");
    player.Choose("Lantern 5");
    for (int i = 1; i <= 6; ++i) player.Wait(0.2f), player.Look("night 3 begins " + std::to_string(i));
    player.Until("the day begins", [&] { return player.Level() && player.Level()->interactable(); });
    player.Solve();
    for (int i = 1; i <= 20; ++i) player.Wait(0.3f), player.Look("night 4 returns " + std::to_string(i));
    player.Leave();
    player.Enter();
    player.Wait(2);
    player.Look("night 5 solved");
    player.Leave();
    DateTime::SetNow(DateTime(2027, 12, 25, 9));
    player.Frames(3);
    player.Enter();
    player.Wait(1);
    player.Look("night 6 over");
    player.Choose("Letter");
    player.Wait(3);
    player.Look("night 7 over, open");
  }
}

}  // namespace
