#include "engine/audio/AudioSource.h"
#include "engine/render/DrawOrder.h"
#include "game/answers/GivesALittle.h"
#include "game/mechanics/sliding/Expandable.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Vec2 kEndOfSill{8, -2.7f}, kAllOfIt{6, -1.5f};

const LevelSolution s_closed{"Tape Measure", "Indexables_0", {Put("Inkwell", kEndOfSill), Put("Cat", kAllOfIt)}};

TEST(TapeMeasure, TheCatComesInAsFarAsItsNoseHasRoom) {
  LevelPlayer player("Tape Measure");
  auto length = [&] { return player.Thing("Cat").Get<Expandable>()->distanceAsPercentage(); };
  player.Point(player.At("Cat"));
  player.Press();
  player.Point(kAllOfIt);
  player.Frames(5);
  EXPECT_LT(player.At("Cat").x, player.At("Inkwell").x - 1.5f) << "the inkwell is in its way";
  const float stretched = length();
  player.Release();
  player.Wait(1);
  EXPECT_NEAR(length(), 0.667f, 0.01f) << "back at the last mark";
  EXPECT_LT(length(), stretched);
  player.Put("Inkwell", {0, -2.7f});
  EXPECT_LT(length(), 0.5f) << "it is pushed back";
  EXPECT_EQ(player.Solution(), "");
}

TEST(TapeMeasure, IsOnlySolvedWhereTheCatStaysInTheWholeGap) {
  for (const float inkwell : {7.2f, 7.5f, 7.55f, 7.6f, 7.63f, 7.7f, 8.f}) {
    LevelPlayer player("Tape Measure");
    player.Put("Inkwell", {inkwell, -2.7f});
    player.Put("Cat", kAllOfIt);
    player.Wait(1);
    const float length = player.Thing("Cat").Get<Expandable>()->distanceAsPercentage();
    EXPECT_EQ(player.Solution() != "", length > 0.98f) << "inkwell at " << inkwell;
    if (inkwell > 7.62f) EXPECT_GT(length, 0.98f) << "there is room, with the inkwell at " << inkwell;
  }
}

bool Stirs(LevelPlayer& player, const char* letter) {
  const SceneObject& sheet = *player.Thing(letter).Child("Sheet");
  const float before = sheet.Rotation();
  player.Frames(10);
  return std::abs(sheet.Rotation() - before) > 0.1f;
}

TEST(TapeMeasure, LettersLieStillWhereTheCatKeepsTheWindOff) {
  LevelPlayer player("Tape Measure");
  EXPECT_TRUE(Stirs(player, "Letter 2") && Stirs(player, "Letter 5"));
  player.Put("Cat", {-2.5f, -1.5f});
  player.Wait(1);
  EXPECT_FALSE(Stirs(player, "Letter 2"));
  EXPECT_TRUE(Stirs(player, "Letter 5"));
}

TEST(TapeMeasure, OnTheDeskTheInkwellHoldsOneLetterAndLetsTheCatBy) {
  LevelPlayer player("Tape Measure");
  player.Drag(player.At("Inkwell") + Vec2{0, 0.8f}, {1.5f, -4.1f});
  player.Wait(1);
  EXPECT_LT(player.At("Inkwell").y, -4.3f);
  EXPECT_FALSE(Stirs(player, "Letter 3"));
  EXPECT_TRUE(Stirs(player, "Letter 2") && Stirs(player, "Letter 4")) << "there are more than one";
  player.Drag(player.At("Inkwell") + Vec2{0, 0.8f}, {3, -2});
  player.Wait(1);
  EXPECT_NEAR(player.At("Inkwell").y, -2.72f, 0.01f) << "back on the sill";
  player.Drag(player.At("Inkwell") + Vec2{0, 0.8f}, {3, -4.1f});
  player.Put("Cat", kAllOfIt);
  EXPECT_EQ(player.Solution(), "Indexables_0");
}

TEST(TapeMeasure, TheSashGivesALittleAndGoesBackUp) {
  LevelPlayer player("Tape Measure");
  auto given = [&] {
    Surroundings seen;
    player.Thing("Sash").Get<GivesALittle>()->Surround(DrawOrder::Get(), seen);
    return seen.place.at;
  };
  const Vec2 rail{-3.5f, -1};
  player.Point(rail);
  player.Press();
  player.Point(rail - Vec2{0, 1.2f});
  player.Wait(0.6f);
  EXPECT_LT(given().y, -0.2f);
  EXPECT_NEAR(given().x, 0, 0.02f);
  player.Release();
  player.Wait(1.5f);
  EXPECT_NEAR(given().y, 0, 0.02f);
}

TEST(TapeMeasure, SoundsOtherwiseOnItsWayBack) {
  LevelPlayer player("Tape Measure");
  Vec2 hand = player.At("Cat");
  auto soundOnTheWay = [&](float speed) {
    for (int i = 0; i < 20; ++i) {
      player.hand.MoveMouse(Player::OnScreen(hand += Vec2{speed, 0}));
      player.Frames(1);
    }
    std::string heard;
    for (const AudioSource* source : player.Thing("Cat").AllInChildren<AudioSource>()) heard = source->clip->name;
    return heard;
  };
  player.Point(hand);
  player.Press();
  EXPECT_EQ(soundOnTheWay(0.1f), "ratchet_loop");
  EXPECT_EQ(soundOnTheWay(-0.08f), "cloth_loop");
}

}  // namespace
