#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kSun{2.3f, 1.1f};  // with the bones in the middle of it

const Move s_warmUp = [](LevelPlayer& player) { player.Wait(1.5f); };

const Move s_openLetter = [](LevelPlayer& player) {
  player.Until("the post comes", [&] { return player.Thing("Post").IsActive(); }, 3);
  player.Wait(1);
  player.Put("Tomato Fish", {2.5f, 1.3f});
};

const LevelSolution s_eachTailInItsFish{
    "Paper Knives",
    "Draggables_0",
    {Put("Tomato Tail", {-4.35f, 3.75f}), Put("Plum Tail", kSun), s_warmUp, Put("Plum Tail", {-3.05f, 1.95f}),
     Put("Honey Tail", kSun), s_warmUp, Put("Honey Tail", {-4.7f, -1.15f}), Put("Rose Tail", kSun), s_warmUp,
     Put("Rose Tail", {-3.35f, -3.65f}), s_openLetter},
    2};  // its page shows the last bones warm

TEST(PaperKnives, WhatOpensTheLetterGoesBackIntoItsFish) {
  LevelPlayer player("Paper Knives");
  for (const Move& move : s_eachTailInItsFish.moves) move(player);
  player.Until("its blade is bare", [&] { return player.At("Tomato Tail").x > player.At("Tomato Fish").x + 2; });
  player.Wait(4);
  EXPECT_LT(Length(player.At("Tomato Tail") - player.At("Tomato Opening")), 0.02f);
}

TEST(PaperKnives, FishBearNoColdBones) {
  LevelPlayer player("Paper Knives");
  const Vec2 lay = player.At("Honey Tail");
  player.Drag("Honey Tail", player.At("Honey Fish"));
  player.Wait(0.8f);
  EXPECT_TRUE(player.Thing("Honey Tail").IsIn(player.Thing("Honey Fish"))) << "they fit";
  EXPECT_FALSE(player.Loose("Honey Tail").Placed());
  player.Wait(2);
  EXPECT_LT(Length(player.At("Honey Tail") - lay), 0.1f);
  player.Drag("Honey Tail", kSun);
  player.Wait(1.5f);
  player.Drag("Honey Tail", player.At("Plum Fish"));
  player.Wait(2);
  EXPECT_LT(Length(player.At("Honey Tail") - kSun), 0.5f) << "warm, but not its own";
  player.Drag("Honey Tail", player.At("Honey Fish"));
  EXPECT_TRUE(player.Loose("Honey Tail").Placed());
}

TEST(PaperKnives, FishMayBePulledOverTheirBonesAndTakeThemAlong) {
  LevelPlayer player("Paper Knives");
  const SceneObject &fish = player.Thing("Tomato Fish"), &tail = player.Thing("Tomato Tail");
  player.Wait(1.5f);
  const Vec2 hand = fish.Get<LevelObject>()->SelectionPoint() - player.At("Tomato Fish");
  player.Drag(player.At("Tomato Fish") + hand, player.At("Tomato Tail") + hand);
  player.Wait(1);
  EXPECT_TRUE(tail.IsIn(fish) && player.Loose("Tomato Tail").Placed());
  player.Drag(player.At("Tomato Fish") + hand, Vec2{-2, 3} + hand);
  player.Wait(1);
  EXPECT_TRUE(tail.IsIn(fish));
  EXPECT_NEAR(player.At("Tomato Tail").x, player.At("Tomato Fish").x, 0.01f);
}

TEST(PaperKnives, TheSunReachesBonesInTheirFish) {
  LevelPlayer player("Paper Knives");
  player.Put("Tomato Tail", {6, -4});
  const Vec2 hand = player.Thing("Honey Fish").Get<LevelObject>()->SelectionPoint() - player.At("Honey Fish");
  player.Drag(player.At("Honey Fish") + hand, kSun + hand);
  player.Drag("Honey Tail", player.At("Honey Fish"));
  EXPECT_FALSE(player.Loose("Honey Tail").Placed());
  player.Wait(2.5f);
  EXPECT_TRUE(player.Loose("Honey Tail").Placed());
}

}  // namespace
