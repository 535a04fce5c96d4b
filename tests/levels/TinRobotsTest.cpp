#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/maths/Numbers.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/LevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kLarge{-6.4f, 0}, kSmall{5.1f, -1.7f}, kKeyhole{-6.4f, -2.15f};

const LevelSolution s_inStep{
    "Tin Robots",
    "Containables_0",
    {Tap("Button Up"), Put("Small Heart", kLarge), Put("Large Heart", kSmall), Put("Key", kKeyhole)}};

void GiveEachTheHeartOfItsSize(LevelPlayer& player) {
  player.Tap("Button Up");
  player.Wait(0.3f);
  player.Put("Large Heart", kLarge);
  player.Put("Small Heart", kSmall);
}

bool RunIntoEachOther(LevelPlayer& player, std::string_view gesture = "Beckon") {
  return player.Level()->Level()->object().Get<Animator>()->CurrentState().name == gesture;
}

TEST(TinRobots, RunIntoEachOtherIfTheLargestHasTheLargestHeart) {
  LevelPlayer player("Tin Robots");
  GiveEachTheHeartOfItsSize(player);
  player.Until("they do at once", [&] { return RunIntoEachOther(player); }, 0.5f);
  player.Wait(3);
  EXPECT_TRUE(player.Thing("Shining Face").Get<SpriteRenderer>()->IsEnabled()) << "whose heart is right says so";

  const Vec2 floor = player.At("Key");
  const auto& winds = *player.Thing("Tomato Robot").Get<IndexedAttribute>();
  player.Put("Key", kKeyhole);
  player.Until("it is wound up", [&] { return winds.CurrentIndex == 1; }, 1);
  player.Until("it has run down", [&] { return winds.CurrentIndex == 0; }, 1);
  player.Until("it has lost its key again", [&] { return Length(player.At("Key") - floor) < 0.1f; }, 4);
  EXPECT_EQ(player.Solution(), "");
}

TEST(TinRobots, SmileForTheirOwnHeartsAndNotForTheirAntennas) {
  LevelPlayer player("Tin Robots");
  const auto face = [&] {
    player.Wait(1);
    return player.Thing("Plum Robot").Child("Face")->Get<SpriteRenderer>()->sprite->name;
  };
  player.Tap("Left Antenna");
  player.Tap("Right Antenna");
  EXPECT_EQ(face(), "robot_face_plum_dark");
  EXPECT_EQ(player.Thing("Left Antenna").Get<IndexedAttribute>()->CurrentIndex, 0) << "nothing holds it up";
  player.Tap("Button Up");
  player.Wait(0.3f);
  EXPECT_FALSE(player.Thing("Shining Face").Get<SpriteRenderer>()->IsEnabled()) << "too many are no good either";
  player.Put("Small Heart", kSmall);
  EXPECT_EQ(face(), "robot_face_plum_shaken");
  player.Put("Large Heart", kSmall);
  EXPECT_EQ(face(), "robot_face_plum_half");
  EXPECT_FALSE(player.Thing("Smile").Get<SpriteRenderer>()->IsEnabled()) << "not before all are in step";
  player.Put("Small Heart", kLarge);
  EXPECT_EQ(face(), "robot_face_plum");
  EXPECT_TRUE(player.Thing("Smile").Get<SpriteRenderer>()->IsEnabled());
}

TEST(TinRobots, WhoeverIsTooQuickRunsIntoTheNext) {
  LevelPlayer player("Tin Robots");
  player.Tap("Button Up");
  player.Wait(0.3f);
  player.Put("Large Heart", kSmall);
  player.Put("Middle Heart", kLarge);
  player.Until("the middle one does", [&] { return RunIntoEachOther(player, "Lagoon Runs"); }, 0.5f);
}

TEST(TinRobots, HeartsThatChangePlacesKeepTheirSizes) {
  LevelPlayer player("Tin Robots");
  const float size = player.Thing("Large Heart").Scale().x;
  GiveEachTheHeartOfItsSize(player);
  player.Put("Large Heart", kSmall);
  player.Wait(1);
  EXPECT_TRUE(player.Thing("Large Heart").Get<LevelObject>()->Placed());
  EXPECT_NEAR(player.Thing("Large Heart").Scale().x, size, 0.01f);
}

TEST(TinRobots, TakeAHeartWhereverItIsLetGoOnThem) {
  const auto chestOf = [](LevelPlayer& player, const char* heart) {
    return &*player.Thing(heart).Get<ContainableObject>()->Container();
  };
  for (Vec2 off : {Vec2{0, 1.8f}, {-0.9f, 0.5f}, {0.9f, 0}}) {
    LevelPlayer player("Tin Robots");
    player.Tap("Button Up");
    player.Wait(0.3f);
    const Container* lagoon = chestOf(player, "Small Heart");
    player.Put("Large Heart", kSmall + off);
    const Container* plum = chestOf(player, "Large Heart");
    ASSERT_TRUE(plum && plum != lagoon);
    player.Put("Small Heart", kSmall + off);
    player.Wait(1);
    EXPECT_EQ(chestOf(player, "Small Heart"), plum) << off.x;
    EXPECT_EQ(chestOf(player, "Large Heart"), lagoon) << "they change places";
  }
}

TEST(TinRobots, LeanAllAtOnceOnceTheyAreInStep) {
  LevelPlayer player("Tin Robots");
  const auto lean = [&](const char* robot) { return SignedAngle(player.Thing(robot).Rotation()); };
  const auto apart = [&] {  // at most, in a while
    float most = 0;
    for (int frame = 0; frame < 200; ++frame, player.Frames(1))
      most = std::max({most, std::abs(lean("Tomato Robot") - lean("Lagoon Robot")),
                       std::abs(lean("Plum Robot") - lean("Lagoon Robot"))});
    return most;
  };
  GiveEachTheHeartOfItsSize(player);
  EXPECT_GT(apart(), 3);
  player.Put("Large Heart", kSmall);
  player.Wait(1);
  EXPECT_LT(apart(), 0.1f);
  EXPECT_EQ(player.Thing("Left Antenna").Get<IndexedAttribute>()->CurrentIndex, 1);
  EXPECT_EQ(player.Solution(), "") << "the key is still missing";
}

}  // namespace
