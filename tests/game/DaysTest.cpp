// The daily puzzle over months and years: which level a day has, and what becomes of streaks, through restarts, missed
// days and clocks that go wrong.
#include <map>
#include <set>

#include "engine/maths/Random.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/daily/RuzirEdozSpecialEvent.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "tests/LongPlay.h"
#include "tests/Player.h"

namespace {

constexpr int kKinds = 16;

// The game with sixteen kinds of day, the seasons as they are, and as many holidays as a test adds.
struct Days : Player {
  explicit Days(DateTime today, bool goesOn = false) : Player(BeginAt(today, goesOn)) {
    LevelList& kinds = Manager().RuzirEdozManager->ruzirEdozInterfaces;
    std::erase_if(kinds, [](LevelInterface* kind) { return !kind->IsArchived; });
    LevelManager& levels = *Manager().levelManager;  // it has met the real kind of today already
    for (LevelInterface* met : levels.object().AllInChildren<LevelInterface>(Inactive::Included))
      if (met->LevelIndex >= 500 && met->LevelIndex < 500 + kKinds) DestroyNow(&met->object());
    for (int i = 0; i < kKinds; ++i) {
      LevelInterface& kind = *NewObject("Kind " + std::to_string(i))->Add<LevelInterface>();
      kind.LevelIndex = 500 + i, kind.IsRandomizable = true, kind.SolutionCount = 1;
      kinds.insert(kinds.begin() + i, &kind);
    }
    SetUp();
  }
  ~Days() { DateTime::SetNow({}); }

  RuzirEdozManager& All() { return *Manager().RuzirEdozManager; }
  RuzirEdozData& Saved() { return SaveSystem::data->ruzirEdozProgress; }
  void SetUp() {
    All().Init(Manager().DailyDate(), All().RuzirEdozSequencingDetails, false);
    Frames(2);
  }
  void Wake(DateTime day) {
    DateTime::SetNow(day);
    Frames(3);
  }
  void Solve(const std::string& way = "Draggables_0") { All().OnRuzirEdozComplete(*All().RuzirEdoz(), way); }
  void SolveAt(DateTime day, const std::string& way) {  // as a day of a season can be, later
    All().ActiveRuzirEdozDate = day;
    Frames(3);
    Solve(way);
    All().ActiveRuzirEdozDate = DateTime();
    Frames(3);
  }
  int KindAt(DateTime day) { return All().GetRuzirEdozDetailsAtDate(day).levelIndex; }

 private:
  static Setup BeginAt(DateTime today, bool goesOn) {
    DateTime::SetNow(today);
    return {.keepsSave = goesOn};
  }
};

TEST(DaysTest, NoKindComesTwiceInAWeekAndADateHasTheSameOneEverywhere) {
  Days days({2027, 1, 1, 8});
  const DateTime first(1970, 1, 1);
  const int cycle = kKinds * days.All().RuzirEdozSequencingDetails.sequenceCount;
  std::map<int, int> lastDay;
  for (int day = 0; day < cycle + 7; ++day) {  // also where it begins anew
    const int kind = days.KindAt(first.PlusDays(day));
    if (lastDay.contains(kind)) EXPECT_GT(day - lastDay[kind], 6) << day;
    lastDay[kind] = day;
    if (day >= cycle) EXPECT_EQ(kind, days.KindAt(first.PlusDays(day - cycle)));
  }
  std::vector<int> week;
  for (int day = 0; day < 7; ++day) week.push_back(days.KindAt(DateTime(2027, 1, 1).PlusDays(day)));
  EXPECT_EQ(week, (std::vector<int>{515, 508, 513, 502, 504, 503, 511}));
  // Neither the time of day nor what else has been drawn matters.
  TheRandom = Random(99);
  EXPECT_EQ(days.KindAt({2027, 3, 4, 0, 0, 1}), days.KindAt({2027, 3, 4, 23, 59, 59}));
}

TEST(DaysTest, AHolidayHasItsOwnLevelInThatYearAlone) {
  Days days({2027, 1, 1, 8});
  LevelInterface& feast = *NewObject("Feast")->Add<LevelInterface>();
  feast.LevelIndex = 600, feast.DailyDates = {DateTime(2027, 2, 6)};
  days.All().ruzirEdozInterfaces.push_back(&feast);
  EXPECT_EQ(days.KindAt({2027, 2, 6, 12}), 600);
  EXPECT_NE(days.KindAt({2028, 2, 6}), 600);
  for (int day = 0; day < 400; ++day) EXPECT_NE(days.KindAt(DateTime(2028, 1, 1).PlusDays(day)), 600);
}

// A day is solved (s), looked at and left (.), or the game isn't started at all (-). The last one is today.
struct Story {
  const char* days;
  int current, longest;
  StreakState state;
};
TEST(DaysTest, StreaksSurviveOneMissedDay) {
  for (const auto& [story, current, longest, state] : std::vector<Story>{
           {".", 0, 0, StreakState::Broken},  // nothing has been solved yet
           {"sssss", 5, 5, StreakState::Active},
           {"sss.", 3, 3, StreakState::Active},
           {"sss..", 3, 3, StreakState::Risk},
           {"sss-.", 3, 3, StreakState::Risk},
           {"sss.s", 4, 4, StreakState::Recovered},
           {"sss...", 3, 3, StreakState::Broken},
           {"ssssssssss...", 10, 10, StreakState::Broken},
           {"s------s------s------s", 4, 4, StreakState::Active},  // each Sunday
       }) {
    SCOPED_TRACE(story);
    const DateTime first(2028, 2, 20, 9);  // past a leap day
    Days days(first);
    for (int day = 0; story[day]; ++day) {
      if (story[day] != '-') days.Wake(first.PlusDays(day));
      if (story[day] == 's') days.Solve();
    }
    EXPECT_EQ(days.All().CurrentStreak(), current);
    EXPECT_EQ(days.All().LongestStreak(), longest);
    EXPECT_EQ(days.All().StreakState(), state);
  }
}

TEST(DaysTest, ABrokenStreakDoesNotComeBackWithTheNextStart) {
  const DateTime first(2027, 5, 1, 9);
  {
    Days days(first);
    for (int day = 0; day < 5; ++day) {
      days.Wake(first.PlusDays(day));
      days.Solve();
    }
    days.Wake(first.PlusDays(9));
    ASSERT_EQ(days.All().StreakState(), StreakState::Broken);
    days.All().SetStreakData(0, -1);  // as the street goes dark
    days.All().SaveProgress();
  }
  Days days(first.PlusDays(10), true);
  EXPECT_EQ(days.All().CurrentStreak(), 0);
  days.Solve();
  EXPECT_EQ(days.All().CurrentStreak(), 1);
}

TEST(DaysTest, ADayCountsOnceHoweverOftenItIsSolved) {
  Days days({2027, 5, 1, 9});
  const int seed = days.All().RuzirEdoz()->levelRandomSeed;
  days.Solve("Draggables_0");
  days.Solve("Draggables_0");
  days.Solve("Draggables_1");
  days.Wake({2027, 5, 1, 23});
  EXPECT_EQ(days.All().DailyCompleteCount(), 1);
  EXPECT_EQ(days.All().CurrentStreak(), 1);
  // The clock is set back, or the player flies west: today is there again, as it was.
  days.Wake({2027, 5, 2, 1});
  days.Wake({2027, 5, 1, 20});
  EXPECT_TRUE(days.All().IsDailyComplete());
  EXPECT_EQ(days.All().RuzirEdoz()->levelRandomSeed, seed);
  EXPECT_EQ(days.Saved().m_ruzirEdozHistory.size(), 2u);
}

TEST(DaysTest, ADayThatTakesTwoSolutionsCountsAfterTheSecond) {
  Days days({2027, 5, 1, 9});
  days.All().ruzirEdozInterfaces[days.All().RuzirEdoz()->levelIndex - 500]->SolutionCount = 2;
  days.Solve("Books_0");
  EXPECT_FALSE(days.All().IsDailyComplete());
  EXPECT_EQ(days.All().DailyCompleteCount(), 0);
  days.Solve("Books_1");
  EXPECT_TRUE(days.All().IsDailyComplete());
  EXPECT_EQ(days.All().DailyCompleteCount(), 1);
}

TEST(DaysTest, ALevelThatIsGoneGivesWayToAnotherOneAndIsNotCountedTwice) {
  for (bool wasSolved : {false, true}) {
    Days days({2027, 5, 1, 9});
    if (wasSolved) days.Solve();
    days.All().RuzirEdoz()->levelIndex = 4711;
    days.SetUp();
    const int level = days.All().RuzirEdoz()->levelIndex;
    EXPECT_NE(level, 4711);
    EXPECT_EQ(days.Saved().m_ruzirEdozHistory.back().levelIndex, 4711) << "only looked at";
    days.Solve("Draggables_1");
    EXPECT_EQ(days.Saved().m_ruzirEdozHistory.back().levelIndex, wasSolved ? 4711 : level);
    EXPECT_TRUE(days.Saved().m_ruzirEdozHistory.back().complete);
    EXPECT_EQ(days.All().DailyCompleteCount(), 1);
    days.SetUp();
    EXPECT_EQ(days.All().DailyCompleteCount(), 1);
  }
}

TEST(DaysTest, DatesOfOlderSavesAreFound) {
  Days days({2027, 5, 14, 9});
  days.Saved().m_ruzirEdozHistory.back().dateString = "14.05.2027";
  days.Solve();
  days.Wake({2027, 5, 15, 9});
  EXPECT_TRUE(days.All().GetRuzirEdozHistoryAtDate("2027-05-14")->complete);
  EXPECT_EQ(days.Saved().m_ruzirEdozHistory.size(), 2u);
}

// Two years of somebody's life, with a new start of the game every few weeks.
TEST(DaysTest, TwoYearsPassWithoutLosingADay) {
  if (!HasTimeForLongPlays()) GTEST_SKIP();
  Random life(7);
  DateTime today(2027, 3, 1, 7);
  const DateTime end(2029, 3, 1);
  std::set<std::string> solved;
  int longest = 0, bonus = 0, evenings = 0, late = 0;
  RuzirEdozData saved;
  for (bool goesOn = false; today < end; goesOn = true) {
    Days days(today, goesOn);
    RuzirEdozManager& all = days.All();
    if (goesOn) {
      EXPECT_EQ(days.Saved().CompleteCount, saved.CompleteCount);
      EXPECT_EQ(days.Saved().LongestStreak, saved.LongestStreak);
      EXPECT_EQ(days.Saved().StreakBonusAwarded, saved.StreakBonusAwarded);
    }
    const auto over = std::ranges::count_if(all.specialEvents, [&](auto& event) { return event->endDate <= today; });
    EXPECT_EQ(days.Manager().ArchiveManager->ArchiveLevels().size(), 7u * over);
    for (int day = life.Int(5, 60); day > 0 && today < end; --day) {
      days.Wake(today);
      SCOPED_TRACE(all.DailyDateString());
      ASSERT_TRUE(all.IsDailyAvailable());
      EXPECT_EQ(all.IsDailyComplete(), solved.contains(all.DailyDateString()));
      // As the menu does: what is broken goes back to its last checkpoint, and a full streak has its bonus once. In a
      // season it opens each day that has come, and what was missed can still be solved.
      if (RuzirEdozSpecialEvent* season = all.RuzirEdozSpecialEvent()) {
        season->Setup();
        days.Wait(7 * season->unlockStagger + 1);
        for (DateTime each = season->startDate; each <= today; each = each.PlusDays(1)) {
          const RuzirEdozDetails& evening = *all.GetRuzirEdozHistoryAtDate(each.Text());
          EXPECT_TRUE(evening.opened) << each.Text();
          EXPECT_EQ(evening.complete, solved.contains(each.Text())) << each.Text();
          if (evening.complete || each.Date() == today.Date() || life.Unit() < 0.5f) continue;
          days.SolveAt(each, "Draggables_0");
          solved.insert(each.Text());
          ++late;
        }
        ++evenings;
      } else if (all.StreakState() == StreakState::Broken) {
        all.SetStreakData(all.CurrentStreak() / 7 * 7, -1);
      }
      if (life.Unit() < 0.9f) {
        all.OnRuzirEdozOpened(all.DailyDateString());
        days.Solve("Draggables_" + std::to_string(life.Int(0, 3)));
        solved.insert(all.DailyDateString());
      }
      if (all.StreakComplete() && !all.StreakBonusAwarded()) {
        all.AdvanceRuzirEdozCompletionCount(bonus = 7);
        all.SetStreakBonusAwarded();
      }
      EXPECT_EQ(all.DailyCompleteCount(), static_cast<int>(solved.size()) + bonus);
      EXPECT_LE(days.Saved().m_ruzirEdozHistory.size(), 60u);
      EXPECT_GE(all.LongestStreak(), longest);
      EXPECT_LE(all.CurrentStreak(), all.LongestStreak());
      longest = all.LongestStreak();
      // Mostly it is tomorrow then; sometimes the clock is wrong, or a holiday begins.
      const float what = life.Unit();
      today = today.PlusDays(what < 0.02f ? -1 : what < 0.05f ? 4 : 1);
    }
    all.SaveProgress();
    saved = days.Saved();
    EXPECT_EQ(days.log.errors, std::vector<std::string>());
  }
  EXPECT_GT(bonus, 0) << "this life has no full streak";
  EXPECT_GT(solved.size(), 500u);
  EXPECT_GT(evenings, 10);
  EXPECT_GT(late, 0) << "nothing was ever caught up on";
}

}  // namespace
