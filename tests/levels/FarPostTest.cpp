#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/far_post/EnvelopeSet.h"
#include "game/levels/far_post/StampRows.h"
#include "game/levels/far_post/StampsRandomizerData.h"
#include "game/levels/far_post/Stamps_LevelRandomizer.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObstructableTarget.h"
#include "tests/levels/DayPlayer.h"

namespace {

SceneObject& Letter(LevelPlayer& player, int number) {
  return player.Level()->LevelTransform()->AllInChildren<EnvelopeSet>().at(number)->object();
}

// First the one that lies on the other, each by a corner without stamps.
void PushApart(LevelPlayer& player) {
  constexpr Vec2 hold{0, -0.8f};
  const float side = Letter(player, 1).Position().y > Letter(player, 0).Position().y ? 3 : -3;
  for (const int letter : {1, 0}) {
    player.Drag(Letter(player, letter).ToWorld(Vec3(hold)).xy(), Vec2{-3, letter ? side : -side} + hold);
    player.Wait(0.5f);
  }
}

// A stamp may first stick where another one belongs, and the last one only comes then.
const DaySolution s_stuck{"daily/levels/far_post", [](LevelPlayer& player) {
                            PushApart(player);
                            PutAllOnPlaces(player, 3);
                          }};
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

// A place on a letter, from the right.
Vec2 Place(LevelPlayer& player, int letter, int number) {
  return Letter(player, letter).Get<EnvelopeSet>()->StampSlots.at(number)->object().Position().xy();
}

struct Stuck {
  const char* stamp;
  int letter, place;
};
void Stick(LevelPlayer& player, const std::vector<Stuck>& all) {
  for (const auto& [stamp, letter, place] : all) player.Put(stamp, Place(player, letter, place));
}

// The snail has come off the other letter, which nobody can see.
TEST(FarPost, AStampWithoutAnotherLikeItSticksOnEitherLetter) {
  DayPlayer player("Far Post", 0);
  PushApart(player);
  Stick(player, {{"far_stamp_snail", 0, 0},
                 {"far_stamp_teapot", 0, 1},
                 {"far_stamp_balloon", 0, 3},
                 {"far_stamp_planet", 1, 1},
                 {"far_stamp_rocket", 1, 3},
                 {"far_stamp_moon", 1, 5}});
  player.Wait(2);
  Stick(player, {{"far_stamp_kite", 1, 4}});
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(FarPost, WhereTheHiddenStampWillBeThereIsRoom) {
  DayPlayer player("Far Post", 0);
  PushApart(player);
  const Vec2 free = player.Thing("far_stamp_kite").Position().xy();
  Stick(player, {{"far_stamp_moon", 1, 5}});
  player.Try("far_stamp_moon", free);
  player.Wait(1);
  EXPECT_LT(Length(player.At("far_stamp_moon") - free), 0.3f);
}

TEST(FarPost, NoStampHidesOneThatSticks) {
  DayPlayer player("Far Post", 8);
  const Vec2 lay = player.At("far_stamp_whale");
  player.Try("far_stamp_whale", Place(player, 1, 2));  // on its like
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("far_stamp_whale") - lay), 0.1f);
}

TEST(FarPost, AStampThatGoesBackToTheTableLiesOnNoOther) {
  DayPlayer player("Far Post", 0);
  PushApart(player);
  const Vec2 place = Place(player, 0, 0);
  player.Try("far_stamp_rocket", place);
  player.Wait(1);
  player.Try("far_stamp_planet", place);  // sends the rocket to where the planet lay
  player.Wait(1);
  player.Try("far_stamp_planet", player.At("far_stamp_balloon"));
  player.Wait(1);
  for (const char* other : {"far_stamp_rocket", "far_stamp_balloon"})
    EXPECT_GT(Length(player.At("far_stamp_planet") - player.At(other)), 1) << other;
}

// On the day 3 one lies on most places of the other.
TEST(FarPost, ALetterIsPushedOffAPlaceAndTakesItsStampsAlong) {
  DayPlayer player("Far Post", 3);
  DragObject& stamp = player.Loose("far_stamp_whale");
  const auto covered = std::ranges::find_if(*stamp.targets, [](const Ref<Collider>& place) {
    return place->object().Get<ObstructableTarget>()->IsObstructed();
  });
  ASSERT_NE(covered, stamp.targets->end());
  const SceneObject& place = (*covered)->object();
  player.Try("far_stamp_whale", place.Position().xy());
  player.Wait(0.5f);
  EXPECT_FALSE(stamp.Placed());
  PushApart(player);
  player.Put("far_stamp_whale", place.Position().xy());
  EXPECT_TRUE(stamp.Placed());
  const Vec2 before = place.Position().xy();
  PushApart(player);
  player.Drag(Letter(player, 0).ToWorld({0, -0.8f, 0}).xy(), {-1, 1});
  player.Wait(0.5f);
  EXPECT_GT(Length(place.Position().xy() - before), 1);
  EXPECT_LT(Length(player.At("far_stamp_whale") - place.Position().xy()), 0.05f);
  EXPECT_TRUE(stamp.Placed());
}

// Which would look taken, or be hidden.
TEST(FarPost, ALetterPushedBelowLooseStampsSendsThemOffItsPlaces) {
  DayPlayer player("Far Post", 42);
  player.Drag(player.At("far_stamp_kite"), player.At("far_stamp_kite") + Vec2{0.1f, 0});  // the hand knows it
  const Vec2 gap = Place(player, 0, 0), over = player.At("far_stamp_kite");
  const Vec2 hold = Letter(player, 0).ToWorld({0, -0.8f, 0}).xy();
  player.Drag(hold, hold + over - gap);
  player.Wait(1);
  for (int place = 0; place < 6; ++place)
    for (const char* stamp : {"moon", "snail", "kite", "rocket", "lighthouse"})
      EXPECT_GT(Length(player.At("far_stamp_" + std::string(stamp)) - Place(player, 0, place)), 1) << stamp << place;
}

TEST(FarPost, ARowOfFiveHasNoSixthPlaceAndASenderWhoIsTooWideGivesWay) {
  DayPlayer player("Far Post");
  auto& data = Content::Get().GetTemplate("daily/levels/far_post")->Need<StampsRandomizerData>();
  data.LegalSequences = {"ABACA", "ABBCC"};
  data.ReturnAddresses = {data.Envelopes[0], data.ReturnAddresses[0]};
  player.Begin(0);
  for (const int letter : {0, 1}) {
    const EnvelopeSet& envelope = *Letter(player, letter).Get<EnvelopeSet>();
    EXPECT_EQ(envelope.StampSlots.size(), 5u);
    EXPECT_EQ(envelope.address->sprite, data.ReturnAddresses[1]);
  }
}

// All but the last one, on the day 42.
void StickTheOthers(LevelPlayer& player) {
  PushApart(player);
  Stick(player, {{"far_stamp_moon", 0, 0},
                 {"far_stamp_snail", 0, 3},
                 {"far_stamp_kite", 0, 5},
                 {"far_stamp_rocket", 1, 4},
                 {"far_stamp_lighthouse", 1, 2}});
  player.Wait(2);
}

TEST(FarPost, TheCatTellsWhichStampBelongsElsewhere) {
  DayPlayer player("Far Post", 42);
  PushApart(player);
  auto ask = [&] {
    player.Point(player.At("Cat"));
    player.Press();
    player.Release();
    std::string stirred;
    for (const char* stamp : {"moon", "snail", "kite", "rocket", "lighthouse"})
      if (player.Thing("far_stamp_" + std::string(stamp)).Get<Answers>()->IsMoving()) stirred += stamp;
    player.Wait(1);
    return stirred;
  };
  Stick(player,
        {{"far_stamp_moon", 0, 0}, {"far_stamp_snail", 0, 3}, {"far_stamp_kite", 0, 5}, {"far_stamp_rocket", 1, 2}});
  EXPECT_EQ(ask(), "lighthouse") << "which lies loose";
  Stick(player, {{"far_stamp_lighthouse", 1, 0}});
  EXPECT_EQ(ask(), "rocket");
}

// The way from the nose to the nearest place is short.
TEST(FarPost, TheHiddenStampSticksRightBesideTheCatToo) {
  DayPlayer player("Far Post", 42);
  StickTheOthers(player);
  Stick(player, {{"far_stamp_teapot", 1, 0}});
  EXPECT_EQ(player.Solution(), "Draggables_0") << "A, B, C goes on as well as it could turn back";
}

TEST(FarPost, ALetterPushedBelowTheNoseLeavesItsStampThere) {
  DayPlayer player("Far Post", 42);
  StickTheOthers(player);
  const Vec2 nose = player.At("far_stamp_teapot"), hold = Letter(player, 0).ToWorld({0, -0.8f, 0}).xy();
  player.Drag(hold, hold + nose - Place(player, 0, 0));
  player.Wait(1);
  EXPECT_LT(Length(player.At("far_stamp_teapot") - nose), 0.1f);
}

TEST(FarPost, TheHiddenStampSticksHoweverQuickTheHandIs) {
  for (const int frames : {1, 5}) {
    DayPlayer player("Far Post", 42);
    StickTheOthers(player);
    player.Point(player.At("far_stamp_teapot"));
    player.Press();
    player.hand.MoveMouse(Player::OnScreen(Place(player, 1, 0)));
    player.Frames(frames);
    player.Release();
    player.Wait(1);
    EXPECT_EQ(player.Solution(), "Draggables_0") << "let go after " << frames;
  }
}

}  // namespace
