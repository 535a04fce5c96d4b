#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/PicturesMissing.h"
#include "game/mechanics/cleaning/DirtyObject.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

int DirtOf(LevelPlayer& player, const std::string& thing) {
  return player.Thing(thing).Get<DirtyObject>()->DirtyIndex();
}

// A long stroke along the whole row, at that height.
Move Stroke(float y) {
  return [=](LevelPlayer& player) {
    player.Try("Brush", {-8, y});
    player.Try("Brush", {6.6f, y});
  };
}

// To and fro over what is still dirty. The tail flees a few times.
Move Brush(std::vector<std::string> things) {
  return [=](LevelPlayer& player) {
    for (const std::string& thing : things)
      for (int strokes = 0; strokes < 12 && DirtOf(player, thing) > 0; ++strokes) {
        player.Try("Brush", player.At(thing) + Vec2{strokes % 2 ? 1.2f : -1.2f, 0});
        player.Until("it has fallen", [&] { return !player.Loose("Brush").isDropping; });
      }
  };
}
const Move s_allBoots = Brush({"Tall Boot", "Tall Boot 2", "Short Boot", "Short Boot 2"});
const Move s_allPaws = Brush({"Left Foot", "Right Foot", "Left Hand", "Right Hand"});

// The tail sees to itself.
void LeaveBrushToTail(LevelPlayer& player) {
  player.Try("Brush", {7, -2});
  player.Until("it has brushed itself", [&] { return DirtOf(player, "Tail Tip") == 0; }, 8);
}

const LevelSolution s_clean{"Muddy Boots", "Dirtyables_0", {Stroke(-2), s_allPaws, s_allBoots, LeaveBrushToTail}};

TEST(MuddyBoots, TheTailFleesUntilItIsTired) {
  LevelPlayer player("Muddy Boots");
  s_allPaws(player);
  s_allBoots(player);
  for (int strokes = 0; strokes < 40 && DirtOf(player, "Tail Tip") > 0; ++strokes) {
    EXPECT_EQ(player.Solution(), "");
    const Vec2 tip = player.At("Tail Tip");
    player.hand.MoveMouse(Player::OnScreen(player.At("Brush")));
    player.hand.PressMouse();
    player.Frames(2);
    for (float x : {-1.4f, 0.f, 1.4f}) player.hand.MoveMouse(Player::OnScreen(tip + Vec2{x, 0})), player.Frames(8);
    player.hand.MoveMouse(Player::OnScreen({-1, 2}));  // away from it
    player.Frames(4);
    player.hand.ReleaseMouse();
    player.Wait(0.6f);
  }
  EXPECT_EQ(DirtOf(player, "Tail Tip"), 0);
}

TEST(MuddyBoots, TheCatThinksOfTheBrushThatItsTailWants) {
  LevelPlayer player("Muddy Boots");
  s_allPaws(player);
  s_allBoots(player);
  player.Try("Brush", {-6, -3});
  player.Until("it thinks", [&] { return player.Thing("Thought of the Cat").Child("Bubble")->LocalScale().x > 0.5f; });
  LeaveBrushToTail(player);
}

TEST(MuddyBoots, ScrubbingUpAndDownCleansAsWell) {
  LevelPlayer player("Muddy Boots");
  const Vec2 boot = player.At("Tall Boot");
  player.Point(player.At("Brush"));
  player.Press();
  player.Point(boot);
  const int before = DirtOf(player, "Tall Boot");
  for (int strokes = 0; strokes < 3; ++strokes) player.Point(boot + Vec2{0, 0.8f}), player.Point(boot);
  EXPECT_LT(DirtOf(player, "Tall Boot"), before);
  EXPECT_GT(before, 0);
}

TEST(MuddyBoots, WhatIsCleanMayBeTouched) {
  LevelPlayer player("Muddy Boots");
  Brush({"Tall Boot"})(player);
  ASSERT_EQ(DirtOf(player, "Tall Boot"), 0);
  player.Click(player.At("Tall Boot") + Vec2{-0.6f, 1.4f});
  EXPECT_EQ(DirtOf(player, "Tall Boot"), 0);
}

TEST(MuddyBoots, TheCatPutsOnCleanBootsThoughItsPawsAreMuddy) {
  LevelPlayer player("Muddy Boots");
  const Vec2 stood = player.At("Short Boot");
  const float atRest = player.At("Left Hand").y;
  s_allBoots(player);
  player.Until(
      "she has made them muddy", [&] { return DirtOf(player, "Short Boot") + DirtOf(player, "Short Boot 2") == 2; }, 3);
  player.Until(
      "she shows a paw", [&] { return player.At("Left Hand").y > atRest + 0.3f && player.At("Cat").y < -1.3f; }, 4);
  EXPECT_LT(Length(player.At("Short Boot") - stood), 0.01f) << "it is back";
  EXPECT_EQ(DirtOf(player, "Tall Boot"), 0);
  s_allPaws(player);
  Brush({"Short Boot", "Short Boot 2"})(player);
  player.Wait(2);
  EXPECT_EQ(DirtOf(player, "Short Boot") + DirtOf(player, "Short Boot 2"), 0);
}

TEST(MuddyBoots, TheCatThinksOfTheBootsThatItWants) {
  LevelPlayer player("Muddy Boots");
  const Vec2 nail = player.At("On Its Peg");
  player.Try("Brush", nail + Vec2{0.7f, 1});
  const SceneObject& bubble = *player.Thing("Thought of Boots").Child("Bubble");
  const auto& wish = *bubble.Child("Wish")->Get<SpriteRenderer>();
  player.Until("she thinks", [&] { return bubble.LocalScale().x > 0.5f; }, 9);
  EXPECT_EQ(wish.sprite->name, "wish_brushed");
  EXPECT_LT(Length(player.At("Brush") - nail), 0.01f) << "it hangs there";
  s_allPaws(player);
  s_allBoots(player);
  wish.object().Get<PicturesMissing>()->Show();
  EXPECT_EQ(wish.sprite->name, "wish_brushed_tail");
}

}  // namespace
