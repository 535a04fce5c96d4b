#include <gtest/gtest.h>

#include "game/levels/far_post/StampRows.h"
#include "tests/levels/DayPlayer.h"

namespace {

// A stamp may first stick where another one belongs, and the last one only comes then.
const DaySolution s_stuck{"daily/levels/far_post", [](LevelPlayer& player) { PutAllOnPlaces(player, 3); }};

using Rows = std::vector<std::string>;

TEST(FarPost, ARowIsNamedByItsOrderAlone) {
  EXPECT_EQ(StampRows::TranslateToAlphabeticSequence("CAAC"), "ABBA");
  EXPECT_EQ(StampRows::TranslateToAlphabeticSequence("ABAB"), "ABAB");
}

TEST(FarPost, AnyOrderThatFollowsARuleIsAnAnswer) {
  const std::vector<int> removed{1, 3};
  EXPECT_EQ(StampRows::CalcLegalAnswers("AABB", removed, {"AABB"}), Rows{"AABB"});
  EXPECT_EQ(StampRows::CalcLegalAnswers("AABB", removed, {"AABB", "ABBA"}), (Rows{"AABB", "ABBA"}));
}

TEST(FarPost, NoAnswerMovesAStampThatStillSticks) {
  const Rows answers{"AABB", "ABBA"};
  const std::vector<int> removed{1, 3};
  EXPECT_EQ(StampRows::PruneLegalAnswersOnSize(answers, "AABB", removed, {1, 1}, 0.1f), answers);
  EXPECT_EQ(StampRows::PruneLegalAnswersOnSize(answers, "AABB", removed, {1, 1.5f}, 0.1f), Rows{"AABB"});
}

}  // namespace
