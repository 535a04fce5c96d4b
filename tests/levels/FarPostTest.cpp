#include <gtest/gtest.h>

#include "game/levels/far_post/StampRows.h"
#include "game/levels/far_post/StampsRandomizerData.h"
#include "game/levels/far_post/Stamps_LevelRandomizer.h"
#include "tests/levels/DayPlayer.h"

namespace {

// A stamp may first stick where another one belongs, and the last one only comes then.
const DaySolution s_stuck{"daily/levels/far_post", [](LevelPlayer& player) { PutAllOnPlaces(player, 3); }};
const LevelStep s_page{"Far Post", 2};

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

// Of snail, moon, gap, gap, gap, teapot only the last stamp tells whether it goes on as 1, 2, 3.
TEST(FarPost, TheHiddenStampIsOneThatLeavesNoDoubt) {
  const std::vector<std::string> rules{"AAABBC", "ABBCCC", "AABBCC", "ABCABC", "ABCCBA", "ABACAD", "ABCBDB"};
  EXPECT_EQ(StampRows::HiddenStamp("ABCABC", {3, 1, 2}, rules), 1);
  EXPECT_EQ(StampRows::HiddenStamp("ABCABC", {0, 1, 2}, rules), 2);
  EXPECT_EQ(StampRows::HiddenStamp("AAABBC", {1, 4, 5}, rules), 0) << "by turns would look right, too";
}

TEST(FarPost, NoTwoLettersOfADayFollowTheSameRule) {
  DayPlayer player("Far Post");
  for (int seed = 0; seed < 1000; ++seed) {
    const Post post = player.Draw<Stamps_LevelRandomizer>(seed);
    EXPECT_NE(post.letters[0].sequence, post.letters[1].sequence) << seed;
    for (const Post::Letter& letter : post.letters)
      for (std::size_t i = 0; i < letter.removed.size(); ++i)
        EXPECT_EQ(letter.sequence.at(letter.removed[i]), static_cast<char>('A' + i)) << seed;
  }
}

// The snail has come off the other letter, which nobody can see.
TEST(FarPost, AStampWithoutAnotherLikeItSticksOnEitherLetter) {
  DayPlayer player("Far Post", 0);
  for (const auto& [stamp, place] : {std::pair{"far_stamp_snail", Vec2{3, 3}},
                                     {"far_stamp_teapot", {1.5f, 3}},
                                     {"far_stamp_balloon", {-1.6f, 3}},
                                     {"far_stamp_planet", {1.5f, -1.3f}},
                                     {"far_stamp_rocket", {-1.6f, -1.3f}},
                                     {"far_stamp_moon", {-4.7f, -1.3f}}})
    player.Put(stamp, place);
  player.Wait(2);
  player.Put("far_stamp_kite", {-3.1f, -1.3f});
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(FarPost, NoStampHidesOneThatSticks) {
  DayPlayer player("Far Post", 8);
  const Vec2 lay = player.At("far_stamp_whale");
  player.Try("far_stamp_whale", {-0.05f, -1.4f});  // on its like
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("far_stamp_whale") - lay), 0.1f);
}

// All but the last one, on the day 42.
void StickTheOthers(LevelPlayer& player) {
  for (const auto& [stamp, place] : {std::pair{"far_stamp_moon", Vec2{2.9f, 2.9f}},
                                     {"far_stamp_snail", {-1.6f, 2.9f}},
                                     {"far_stamp_kite", {-4.7f, 2.9f}},
                                     {"far_stamp_rocket", {-3.2f, -1.3f}},
                                     {"far_stamp_lighthouse", {-0.1f, -1.3f}}})
    player.Put(stamp, place);
  player.Wait(2);
}
constexpr Vec2 kBesideTheCat{2.9f, -1.35f};

// The way from the nose to the nearest place is short.
TEST(FarPost, TheHiddenStampSticksRightBesideTheCatToo) {
  DayPlayer player("Far Post", 42);
  StickTheOthers(player);
  player.Put("far_stamp_teapot", kBesideTheCat);
  EXPECT_EQ(player.Solution(), "Draggables_0") << "A, B, C goes on as well as it could turn back";
}

TEST(FarPost, TheHiddenStampSticksHoweverQuickTheHandIs) {
  for (const int frames : {1, 5}) {
    DayPlayer player("Far Post", 42);
    StickTheOthers(player);
    player.Point(player.At("far_stamp_teapot"));
    player.Press();
    player.hand.MoveMouse(Player::OnScreen(kBesideTheCat));
    player.Frames(frames);
    player.Release();
    player.Wait(1);
    EXPECT_EQ(player.Solution(), "Draggables_0") << "let go after " << frames;
  }
}

}  // namespace
