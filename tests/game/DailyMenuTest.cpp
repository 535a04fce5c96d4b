// The daily puzzle as a person meets it, day after day: letter, puzzle, star, window.
#include <algorithm>

#include "engine/content/Content.h"
#include "engine/maths/DateTime.h"
#include "engine/platform/Device.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/levels/kitchen_calendar/CalendarRandomizerData.h"
#include "game/levels/kitchen_calendar/StickerBook.h"
#include "game/menus/MenuManager.h"
#include "game/menus/daily/NewsletterSignup.h"
#include "game/menus/daily/RuzirEdozIconObscurer_Break.h"
#include "game/menus/daily/RuzirEdozLevelIcon.h"
#include "game/menus/daily/RuzirEdozMenu.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/widgets/ToggleableImage.h"
#include "tests/Account.h"
#include "tests/DevicePlayer.h"
#include "tests/TestServices.h"

namespace {

struct DailyPlayer : DevicePlayer {
  explicit DailyPlayer(With device = With::Mouse) : DevicePlayer(device, Afternoon()) {
    Save().seenDTStreakTutorial = Save().seenDTAllBadgesEarnedPrompt = true;
    Days().PerformBadgesCountReductionUnlock = false;
    std::erase_if(Days().ruzirEdozInterfaces, [](LevelInterface* kind) { return kind->LevelId() != "Another Month"; });
    Days().Init(Manager().DailyDate(), Days().RuzirEdozSequencingDetails, true);
    Frames(2);
  }
  static Setup Afternoon() {
    DateTime::SetNow(DateTime(2027, 3, 1, 14, 20));
    return {};
  }
  ~DailyPlayer() {
    DateTime::SetNow({});
    EXPECT_EQ(log.errors, std::vector<std::string>());
  }

  SaveData& Save() { return *SaveSystem::data; }
  RuzirEdozManager& Days() { return *Manager().RuzirEdozManager; }
  RuzirEdozMenu& Menu() { return *MenuManager::Instance()->GetMenu<RuzirEdozMenu>(); }
  int WindowsLit() {
    return static_cast<int>(std::ranges::count_if(Menu().StreakTrackDays, [](auto& day) { return day->isOn; }));
  }
  std::string Note() { return Menu().StreakNote->object().IsActive() ? Menu().StreakNote->text : ""; }

  void Pass(int days) {
    DateTime::SetNow(DateTime::Now().PlusDays(days));
    Frames(4);
  }
  // As if so many days in a row had been solved, the last one so many days ago.
  void HasSolved(int streak, int daysAgo) {
    RuzirEdozData& data = Save().ruzirEdozProgress;
    for (int day = streak - 1; day >= 0; --day)
      Days().SetDailyDetails({.levelIndex = 500,
                              .opened = true,
                              .complete = true,
                              .dateString = DateTime::Now().PlusDays(-daysAgo - day).Text(),
                              .solutionIds = {"Solved_0"}});
    data.CompleteCount = data.CurrentStreak = data.LongestStreak = streak;
    Days().SetStreakData(streak, streak);
  }
  void Open() {
    Choose("Post");
    Arrive(GameStateType::RuzirEdoz);
    Wait(0.2f);
  }
  void OpenLetter() {
    Choose("Letter");
    Until("the letter has flown", [&] { return !Menu().LetterIsThere(); });
    Wait(0.5f);
  }
  void Play() {
    Choose("Day");
    Until("the day begins", [&] { return Level() && Level()->interactable(); });
  }
  void Solve() {  // the running day, without its moves
    ::Level& level = *Level()->Level();
    level.conditionMet = true, level.solvedSolutionId = "Solved_0";
    Level()->SolutionCount = 1;  // whichever kind of day it is
    Manager().levelManager->LevelComplete(*Level(), "Solved_0");
    Arrive(GameStateType::RuzirEdoz);
  }
  void SolveToday() { OpenLetter(), Play(), Solve(); }
  void Leave() {
    Until("the player is free", [&] { return Menu().Interactive() && !MenuManager::Instance()->IsTransitioning(); });
    Choose("Leave Street");
    Arrive(GameStateType::Title);
  }
};

// ---- With one device alone

struct DailyRound : testing::TestWithParam<With> {};

TEST_P(DailyRound, LeadsIntoTheDayAndBack) {
  DailyPlayer player(GetParam());
  player.Open();
  EXPECT_TRUE(player.Menu().LetterIsThere());
  player.OpenLetter();
  player.Play();
  EXPECT_EQ(player.Level()->LevelId(), "Another Month");
  player.Pause();
  player.Arrive(GameStateType::Menu);
  EXPECT_EQ(player.Thing("Title Screen").GetInChildren<Label>()->text, "Daily Puzzle") << "it leads there";
  player.Choose("Title Screen");
  player.Arrive(GameStateType::RuzirEdoz);
  EXPECT_FALSE(player.Menu().LetterIsThere()) << "an opened day stays open";
  player.Play();
  player.Solve();
  player.Until("a window lights up", [&] { return player.WindowsLit() == 1; });
  player.Leave();
}

INSTANTIATE_TEST_SUITE_P(With, DailyRound, kAllDevices, NameOf);

// ---- Day after day

TEST(DailyMenu, ShowsEachSolvedDay) {
  DailyPlayer player;
  for (int day = 1; day <= 5; ++day) {
    SCOPED_TRACE(day);
    player.Open();
    EXPECT_EQ(player.WindowsLit(), day - 1);
    player.SolveToday();
    EXPECT_EQ(player.Menu().CompletedDailiesCount->text, std::to_string(day - 1)) << "its star is still to fly";
    player.Until("a window lights up", [&] { return player.WindowsLit() == day; });
    EXPECT_EQ(player.Menu().CompletedDailiesCount->text, std::to_string(day));
    EXPECT_EQ(player.Menu().CurrentStreakCountText->text, std::to_string(day) + "/28");
    player.Leave();
    EXPECT_FALSE(player.Days().ShowDailyNotification());
    player.Pass(1);
  }
}

TEST(DailyMenu, GreetsFromTodaysWindowAndOffersTheDayAgain) {
  DailyPlayer player;
  player.HasSolved(4, 1);
  player.Open();
  player.SolveToday();
  player.Until("its window lights up", [&] { return player.WindowsLit() == 5; });
  player.Wait(1);
  const auto size = [&](int day) {
    return player.Menu().StreakTrackDays[day - 1]->object().Child("Somebody")->LocalScale().x;
  };
  EXPECT_GT(size(5), 2);
  EXPECT_EQ(size(4), 1);
  EXPECT_EQ(player.Menu().Invitation->GetInChildren<Label>()->text, "Play Again");
  player.Leave();
  player.Pass(1);
  player.Open();
  player.Wait(1);
  EXPECT_EQ(size(5), 1) << "that was yesterday";
  player.OpenLetter();
  EXPECT_EQ(player.Menu().Invitation->GetInChildren<Label>()->text, "Play");
}

TEST(DailyMenu, ForgivesOneMissedDay) {
  DailyPlayer player;
  player.HasSolved(9, 2);
  player.Open();
  player.Wait(2);
  EXPECT_EQ(player.WindowsLit(), 9);
  EXPECT_NE(player.Note(), "");
  player.SolveToday();
  player.Until("it goes on", [&] { return player.WindowsLit() == 10; });
  player.Leave();
}

TEST(DailyMenu, RunsBackToTheLastWholeHouseAfterTwoMissedDays) {
  DailyPlayer player;
  player.HasSolved(9, 3);
  player.Open();
  EXPECT_EQ(player.WindowsLit(), 9);
  player.Until("the lights go out", [&] { return player.WindowsLit() == 7; });
  EXPECT_EQ(player.Days().CurrentStreak(), 7);
  EXPECT_TRUE(player.Note().starts_with("A few windows")) << player.Note();
  player.Wait(3);
  EXPECT_EQ(player.WindowsLit(), 7);
  player.SolveToday();
  player.Until("it goes on from there", [&] { return player.WindowsLit() == 8; });
  player.Leave();
}

TEST(DailyMenu, LetsWindowsGoDarkOneByOneAndHoldsNobodyMeanwhile) {
  DailyPlayer player;
  player.HasSolved(6, 40);
  player.Open();
  const float seconds = player.Menu().MarkerMoveSpeed + player.Menu().MarkerMovePause;
  player.Until("the first is out", [&] { return player.WindowsLit() == 5; });
  EXPECT_TRUE(player.Note().starts_with("All windows")) << player.Note();
  player.Wait(3 * seconds);
  EXPECT_EQ(player.WindowsLit(), 2);
  player.OpenLetter();
  player.Play();
}

TEST(DailyMenu, SpeaksOfDarkWindowsOnlyWhereSomeGoDark) {
  DailyPlayer player;
  player.HasSolved(7, 5);
  player.Open();
  player.Wait(4);
  EXPECT_EQ(player.WindowsLit(), 7);
  EXPECT_EQ(player.Note(), "");
}

TEST(DailyMenu, RemembersAPressThatComesEarly) {
  DailyPlayer player;
  player.HasSolved(29, 1);
  player.Days().PerformBadgesCountReductionUnlock = true;  // a patch is sewn on meanwhile
  player.Open();
  player.Choose("Letter");
  player.Wait(0.9f);
  player.Choose("Day");
  player.Until("the day begins", [&] { return player.Level() && player.Level()->interactable(); });
}

TEST(DailyMenu, CountsADayOnceItsWindowIsLit) {
  DailyPlayer player;
  player.HasSolved(4, 1);
  player.Open();
  player.SolveToday();
  const Label& longest = *player.Menu().LongestStreakCountText;
  EXPECT_EQ(longest.text, "Longest streak: 4 days");
  player.Until("its window lights up", [&] { return player.WindowsLit() == 5; });
  EXPECT_EQ(longest.text, "Longest streak: 5 days");
}

TEST(DailyMenu, LetsGoAtOnceWhereADayBringsNothingElse) {
  DailyPlayer player;
  for (const int solvedBefore : {4, 6}) {  // the seventh sews on a patch
    player.HasSolved(solvedBefore, 1);
    player.Open();
    player.SolveToday();
    player.Wait(0.5f);
    EXPECT_EQ(player.Menu().Interactive(), solvedBefore == 4);
    player.Leave();
    EXPECT_EQ(player.Days().CurrentStreak(), solvedBefore + 1);
    player.Pass(1);
  }
}

TEST(DailyMenu, GivesTheBonusOfAFullStreakWithAnyReturnAndOnce) {
  DailyPlayer player;
  player.HasSolved(30, 1);  // the count itself has passed the full streak
  player.Open();
  player.SolveToday();
  player.Until("the moon rises", [&] { return player.Menu().StreakCompleteStar->isOn; });
  player.Until("its stars have flown", [&] { return player.Menu().CompletedDailiesCount->text == "38"; });
  EXPECT_EQ(player.Days().DailyCompleteCount(), 38);
  player.Leave();
  player.Pass(1);
  player.Open();
  player.SolveToday();
  player.Until("it is counted", [&] { return player.Menu().CompletedDailiesCount->text == "39"; });
  player.Leave();
  EXPECT_EQ(player.Days().DailyCompleteCount(), 39);
}

TEST(DailyMenu, LeadsToAchievementsForDaysAndForDaysInARow) {
  const std::pair<int, Account::Names> firsts[] = {{1, {"DT_FIRST_DAILY_RUVA"}},
                                                   {3, {"DT_THREE_DAILY_RUVA"}},
                                                   {7, {"DT_SEVEN_DAILY_RUVA", "DT_7_CONSECUTIVE"}},
                                                   {14, {"DT_14_PLAYED", "DT_14_CONSECUTIVE"}},
                                                   {30, {"DT_30_PLAYED", "DT_30_CONSECUTIVE"}},
                                                   {50, {"DT_50_PLAYED"}},
                                                   {75, {"DT_75_PLAYED"}},
                                                   {84, {"DT_ALL_BADGES"}}};
  EXPECT_EQ(DailyPlayer().Menu().Badges.back().dailyCompleteCount, 84);
  Account::Names due;
  for (const auto& [days, names] : firsts) {
    SCOPED_TRACE(days);
    DailyPlayer player;
    player.Days().SetStreakBonusAwarded();
    player.HasSolved(std::min(days - 1, 50), 1);  // of those before that nothing is kept but their number
    player.Save().ruzirEdozProgress.CompleteCount = days - 1;
    const Account account;
    player.Open();
    player.Wait(4);  // a badge may be on its way
    player.SolveToday();
    due.insert(names.begin(), names.end());
    EXPECT_EQ(account.Earned(), due);
  }
}

TEST(DailyMenu, EachDayGrowsOutOfAWallOfItsOwn) {
  Player player;
  for (const LevelInterface* day : player.Manager().RuzirEdozManager->ruzirEdozInterfaces)
    EXPECT_GT(day->BackgroundColor.a, 0) << day->LevelId() << " needs a BackgroundColor like that of its backdrop";
}

// ---- Midnight

TEST(DailyMenu, BringsTheNextLetterAtMidnight) {
  DailyPlayer player;
  player.Open();
  DateTime::SetNow(DateTime(2027, 3, 1, 23, 58));
  player.Frames(2);
  EXPECT_EQ(player.Menu().NextDailyText->text, "Next letter in: 2\u00a0minutes");
  player.OpenLetter();
  DateTime::SetNow(DateTime(2027, 3, 2));
  player.Until("another letter", [&] { return player.Menu().LetterIsThere(); });
  EXPECT_EQ(player.Menu().NextDailyText->text, "Next letter in: 24\u00a0hours");
  player.OpenLetter();
  player.Play();
  DateTime::SetNow(DateTime(2027, 3, 3));  // whoever plays past midnight has still solved that day
  player.Solve();
  player.Until("a window lights up", [&] { return player.WindowsLit() == 1; });
  EXPECT_TRUE(player.Days().GetRuzirEdozHistoryAtDate("2027-03-02")->IsComplete());
  player.Until("the new day's letter", [&] { return player.Menu().LetterIsThere(); });
  player.SolveToday();
  player.Until("the next one", [&] { return player.WindowsLit() == 2; });
  player.Leave();
}

// ---- What can't be played

TEST(DailyMenu, RefusesDaysToComeAndLevelsThatAreGone) {
  DailyPlayer player;
  player.Open();
  player.OpenLetter();
  RuzirEdozLevelIcon& icon = *player.Menu().LevelIcon;
  for (const RuzirEdozDetails& day : {RuzirEdozDetails{.levelIndex = 500, .opened = true, .dateString = "2027-03-02"},
                                      RuzirEdozDetails{.levelIndex = 0, .opened = true, .dateString = "2027-02-27"}}) {
    player.Days().SetDailyDetails(day);
    icon.Init(day, false);
    player.Choose("Day");
    player.Wait(3);
    EXPECT_FALSE(player.Level()) << day.dateString;
  }
  player.Leave();
}

TEST(DailyMenu, LeadsToTheTitleFromADayWhoseTemplateIsDamaged) {
  DailyPlayer player;
  const SceneObject& day = *Content::Get().GetTemplate("levels/kitchen_calendar");
  const auto* calendar = day.GetInChildren<CalendarRandomizerData>(Inactive::Included);
  DestroyNow(calendar->StickerbookPrefab->Get<StickerBook>());
  player.Open();
  player.OpenLetter();
  player.Choose("Day");
  player.Arrive(GameStateType::Title);
  const std::vector<std::string> errors = std::exchange(player.log.errors, {});
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find("levels/kitchen_calendar/kitchen_calendar.json"), std::string::npos) << errors[0];
}

// ---- Its smaller parts

TEST(DailyMenu, ExplainsTheStreetOnce) {
  DailyPlayer player;
  player.Save().seenDTStreakTutorial = false;
  player.Open();
  player.Until("it explains", [&] { return MenuManager::Instance()->ModalActive(); });
  player.Wait(0.5f);
  player.Choose("Confirm");
  player.Until("it has gone", [&] { return !MenuManager::Instance()->ModalActive(); });
  player.Leave();
  player.Open();
  player.Wait(3);
  EXPECT_FALSE(MenuManager::Instance()->ModalActive());
}

TEST(DailyMenu, ExplainsTheStreetOnlyOnceTheStarHasFlown) {
  DailyPlayer player;
  player.Open();
  player.OpenLetter(), player.Play();
  player.Save().seenDTStreakTutorial = false;
  player.Solve();
  const auto explains = [] { return MenuManager::Instance()->ModalActive(); };
  player.Until("a window lights up", [&] { return explains() || player.WindowsLit() == 1; });
  EXPECT_FALSE(explains());
  player.Until("it explains", explains);
  player.Wait(0.5f);
  player.Choose("Confirm");
  player.Leave();
}

TEST(DailyMenu, OffersANewsletterWhereThereIsOne) {
  auto* browser = new TestBrowser;
  DailyPlayer player;
  Device::Get().browser.reset(browser);
  player.Open();
  auto& news = *player.Thing("News").Get<NewsletterSignup>();
  EXPECT_FALSE(news.signupButtonContainer->IsActive());
  news.showNewsletterSignupButton = true, news.newsletterSignupURL = "https://example.org/letters";
  news.SetEnabled(false), news.SetEnabled(true);
  player.Choose("Sign Up");
  player.Wait(1);
  player.Choose("Confirm");
  player.Wait(1);
  EXPECT_EQ(browser->opened, std::vector<std::string>{"https://example.org/letters"});
  player.Leave();
}

TEST(DailyMenu, ACoverFallsInPiecesAndIsWholeAgain) {
  DailyPlayer player;
  SceneObject& cover = *NewObject("Cover", &player.Thing("Title Menu"));
  SceneObject &upper = *NewObject("Upper", &cover), &lower = *NewObject("Lower", &cover);
  upper.SetLocalPosition({0, 50}), lower.SetLocalPosition({0, -50});
  auto& obscurer = *cover.Add<RuzirEdozIconObscurer_Break>();
  obscurer.ObscurerParts = {upper.Add<RectTransform>(), lower.Add<RectTransform>()};
  obscurer.SetState(false);
  EXPECT_FALSE(upper.IsActive());
  bool isOpen = false;
  obscurer.DoUnlock({nobody, [&] { isOpen = true; }});
  player.Wait(1.2f);
  EXPECT_TRUE(isOpen);
  EXPECT_NEAR(lower.LocalPosition().y, -1000, 1);
  obscurer.SetState(false);
  EXPECT_FALSE(upper.IsActive());
  EXPECT_NEAR(upper.LocalPosition().y, 50, 0.1f);
  EXPECT_NEAR(lower.LocalPosition().y, -50, 0.1f);
}

}  // namespace
