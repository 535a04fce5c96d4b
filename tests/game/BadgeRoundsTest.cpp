// What so many solved days earn, and which motifs a save gets.
#include <gtest/gtest.h>

#include <set>

#include "game/menus/daily/BadgeRounds.h"

namespace {

const std::vector<int> kShort{1, 3, 7, 14, 30}, kLong{1, 3, 7, 14, 28, 56, 84};

TEST(BadgeRounds, GoOnAfterTheLastBadge) {
  struct Case {
    const char* what;
    const std::vector<int>& thresholds;
    int before, now;
    std::vector<int> labels;
    int earned, toNext;
  };
  const Case cases[] = {
      {"nothing yet", kShort, 0, 0, {1, 3, 7, 14, 30}, 0, 1},
      {"in the second round", kShort, 45, 45, {31, 33, 37, 44, 60}, 9, 15},
      {"the last one for the first time", kLong, 83, 84, {1, 3, 7, 14, 28, 56, 84}, 7, 1},
      {"the same, on the next opening", kLong, 84, 84, {85, 87, 91, 98, 112, 140, 168}, 7, 1},
      {"back from closing the second round", kShort, 59, 60, {31, 33, 37, 44, 60}, 10, 1},
      {"the next opening after that", kShort, 60, 60, {61, 63, 67, 74, 90}, 10, 1},
      {"seven days given as a bonus across the end", kLong, 83, 91, {1, 3, 7, 14, 28, 56, 84}, 10, 7},
      {"a day before a year", kShort, 364, 364, {361, 363, 367, 374, 390}, 62, 1},
      {"long before it, but nothing comes first", kLong, 340, 340, {337, 339, 343, 350, 364, 392, 420}, 30, 3},
      {"nothing comes before it any more", kLong, 364, 364, {337, 339, 343, 350, 364, 392, 420}, 33, 1},
  };
  for (const Case& is : cases) {
    const BadgeRounds rounds{is.thresholds, 365, is.before, is.now};
    for (std::size_t i = 0; i < is.labels.size(); ++i)
      EXPECT_EQ(rounds.GetBadgeDTCompletionCountForRound(static_cast<int>(i)), is.labels[i]) << is.what;
    EXPECT_EQ(rounds.GetBadgeCountForCompletions(is.now), is.earned) << is.what;
    EXPECT_EQ(rounds.DailiesToNextBadge(is.now), is.toNext) << is.what;
  }
}

TEST(BadgeRounds, KnowWhatALastReturnHasBrought) {
  using Gains = std::vector<BadgeRounds::Gain>;
  struct Case {
    int before, now;
    Gains gained;
    bool isFull, isNewYear;
  };
  const Case cases[] = {
      {0, 1, {{0, 0}}, false, false},     {1, 2, {}, false, false},
      {83, 84, {{6, 0}}, true, false},    {84, 85, {{0, 1}}, false, false},
      {167, 168, {{6, 1}}, false, false}, {83, 91, {{6, 0}, {0, 1}, {1, 1}, {2, 1}}, true, false},
      {364, 365, {}, false, true},        {729, 730, {}, false, true},
      {730, 730, {}, false, false},
  };
  for (const auto& [before, now, gained, isFull, isNewYear] : cases) {
    const BadgeRounds rounds{kLong, 365, before, now};
    EXPECT_EQ(rounds.GetGainedBadges(), gained) << now;
    EXPECT_EQ(rounds.FinalBadgeEarned(), isFull) << now;
    EXPECT_EQ(rounds.YearOfPlayMet(), isNewYear) << now;
  }
}

TEST(BadgeIcons, AreTheSameOnEveryMachine) {
  EXPECT_EQ(BadgeSeed(999999999, 5), 705032699) << "beyond what a signed number holds, it goes round";
  std::vector<int> picked;
  for (int times = 1; times <= 7; ++times) picked.push_back(BadgeIconBySeed(BadgeSeed(123456789, times), 5));
  EXPECT_EQ(picked, (std::vector<int>{0, 2, 0, 4, 2, 0, 3})) << "saves keep them: never change one";
  EXPECT_EQ(BadgeIconBySeed(1, 0), -1);
}

TEST(BadgeIcons, AreNewInEachRoundAsLongAsThereAreAny) {
  for (int guid = 100000000; guid < 1000000000; guid += 7654321) {
    std::set<int> seen{BadgeIconBySeed(guid, 5)};
    int present = *seen.begin();
    for (int round = 1; round < 5; ++round) {
      const int offered = NewBadgeIcon(guid, round, present, 5);
      EXPECT_TRUE(seen.insert(offered).second) << "save " << guid << ", round " << round;
      if (round % 2) present = offered;
    }
    for (int round = 5; round < 9; ++round) EXPECT_NE(NewBadgeIcon(guid, round, present, 5), present);
    EXPECT_EQ(NewBadgeIcon(guid, 3, 0, 1), 0) << "there is no other";
  }
}

}  // namespace
