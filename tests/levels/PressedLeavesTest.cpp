#include "engine/core/SceneObject.h"
#include "engine/render/DrawOrder.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// They lie elsewhere each time. This is one of the ways: the left page is done, and the twins lie wild.
void LieLikeThis(LevelPlayer& player) {
  for (const auto& [name, place] : {std::pair<const char*, Vec2>{"Oak Leaf", {-5.2f, 1.9f}},
                                    {"Birch Leaf", {-2.2f, 2.1f}},
                                    {"Fern", {-4.8f, -3}},
                                    {"Clover", {-2.2f, -0.7f}},
                                    {"Oak Leaf - Partner", {2.3f, 1.9f}},
                                    {"Birch Leaf - Partner", {2.2f, -0.8f}},
                                    {"Fern - Partner", {-4.9f, -0.5f}},
                                    {"Clover - Partner", {4.4f, -2.9f}},
                                    {"Ribbon", {6.1f, -0.5f}}})
    player.Thing(name).SetPosition(Vec3(place, player.Thing(name).Position().z));
  player.Frames(2);
}

const LevelSolution s_mirrored{
    "Pressed Leaves",
    "SymmetricalPlaceables_0",
    {LieLikeThis, Put("Oak Leaf - Partner", {5.2f, 1.9f}), Put("Birch Leaf - Partner", {2.2f, 2.1f}),
     Put("Clover - Partner", {2.2f, -0.7f}), Put("Fern - Partner", {4.8f, -3}), Put("Ribbon", {0, -0.5f})}};

TEST(PressedLeaves, AStripHoldsALeafExactlyWhileItMeetsItsTwin) {
  LevelPlayer player("Pressed Leaves");
  LieLikeThis(player);
  auto isHeld = [&](const char* leaf) { return player.Thing(leaf).Child("Strip")->IsActive(); };
  player.Put("Ribbon", {0, -0.5f});
  player.Put("Oak Leaf - Partner", {2.2f, 2.1f});
  player.Wait(1);
  EXPECT_FALSE(isHeld("Oak Leaf - Partner") || isHeld("Birch Leaf"))
      << "they lie opposite each other, but are no twins";
  player.Put("Oak Leaf - Partner", {5.2f, 1.9f});
  player.Wait(1);
  EXPECT_TRUE(isHeld("Oak Leaf") && isHeld("Oak Leaf - Partner"));
  player.Put("Oak Leaf", {-3, 0.5f});
  EXPECT_FALSE(isHeld("Oak Leaf") || isHeld("Oak Leaf - Partner"));
}

TEST(PressedLeaves, WhatIsTakenPrintsOffMirroredOnTheOppositePageUntilItIsPlaced) {
  LevelPlayer player("Pressed Leaves");
  LieLikeThis(player);
  const char* leaf = "Oak Leaf - Partner";
  auto hasPrint = [&] {
    DrawOrder& seen = DrawOrder::Get();
    seen.Rebuild();
    const Vec2 opposite = player.At(leaf) * Vec2{-1, 1};
    for (std::size_t i = 0; i < seen.Size(); ++i) {
      const Affine& place = seen[i].around.place;
      if (seen[i].key.layer == SortingLayer::Default && place.x.x < 0 && place.at == opposite) return true;
    }
    return false;
  };
  EXPECT_FALSE(hasPrint());
  player.Put(leaf, {3.5f, 0.5f});
  player.Wait(1);
  EXPECT_TRUE(hasPrint());
  player.Put(leaf, {5.2f, 1.9f});
  player.Wait(1);
  EXPECT_FALSE(hasPrint()) << "it lies opposite its twin";
}

}  // namespace
