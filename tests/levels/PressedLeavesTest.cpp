#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "engine/render/DrawOrder.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/pressed_leaves/EndSwings.h"
#include "game/mechanics/arrangements/PlaceableObject.h"
#include "game/objects/LevelObject.h"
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
     Put("Clover - Partner", {2.2f, -0.7f}), Put("Fern - Partner", {4.8f, -3}), Put("Ribbon", {0, -0.5f}),
     Put("Right Paw", {4.8f, 3.75f})}};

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

TEST(PressedLeaves, MayTouchButNotLieAcrossEachOther) {
  LevelPlayer player("Pressed Leaves");
  LieLikeThis(player);
  const char* leaf = "Oak Leaf - Partner";
  auto isHeld = [&] { return player.Thing(leaf).Child("Strip")->IsActive(); };
  auto isCrossed = [&](const char* name) { return player.Thing(name).Get<PlaceableObject>()->IsCrossed; };
  player.Put("Ribbon", {0, -0.5f});
  player.Put("Birch Leaf - Partner", {5, 0.9f});  // only the tips lie on each other
  player.Put(leaf, {5.2f, 1.9f});
  player.Wait(1);
  EXPECT_TRUE(isHeld());
  EXPECT_FALSE(isCrossed("Birch Leaf - Partner"));
  player.Put("Birch Leaf - Partner", {5.2f, 1.7f});
  player.Wait(1);
  EXPECT_FALSE(isHeld());
  EXPECT_TRUE(isCrossed(leaf) && isCrossed("Birch Leaf - Partner"));
  player.Put("Birch Leaf - Partner", {2.2f, -0.8f});
  player.Wait(1);
  EXPECT_TRUE(isHeld());
}

TEST(PressedLeaves, LieTheSameForASeedWhateverIsSeenAndHeardBefore) {
  auto lie = [](int seed, bool looksAroundFirst) {
    LevelPlayer player("");
    TheRandom = Random(seed);
    if (looksAroundFirst) {
      player.Choose("Levels");
      player.Wait(3);
      player.Choose("Leave");
      player.Wait(3);
    }
    player.Begin("Pressed Leaves");
    std::vector<Vec2> places;
    for (const LevelObject* leaf : player.Level()->allLevelObjects()) places.push_back(leaf->object().Position().xy());
    return places;
  };
  const std::vector<Vec2> places = lie(5, false);
  EXPECT_EQ(places, lie(5, true));
  EXPECT_NE(places, lie(6, false));
}

// Mirrored, on the opposite page.
bool HasPrint(const SceneObject& picture) {
  DrawOrder& seen = DrawOrder::Get();
  seen.Rebuild();
  const Affine lies = picture.Flat();
  for (std::size_t i = 0; i < seen.Size(); ++i) {
    const Affine& place = seen[i].around.place;
    if (seen[i].key.layer == SortingLayer::Default && place.at == lies.at * Vec2{-1, 1})
      return place.x == lies.x * Vec2{-1, 1};
  }
  return false;
}

TEST(PressedLeaves, WhatIsPutWrongPrintsOffMirroredOnTheOppositePageUntilItIsPlaced) {
  LevelPlayer player("Pressed Leaves");
  LieLikeThis(player);
  player.Put("Ribbon", {0, -0.5f});
  const char* leaf = "Oak Leaf - Partner";
  auto hasPrint = [&] { return HasPrint(player.Thing(leaf)); };
  player.Put("Oak Leaf", {-5.2f, 1.7f});
  player.Wait(1.5f);
  EXPECT_FALSE(HasPrint(player.Thing("Oak Leaf"))) << "the first of two may lie anywhere";
  player.Put(leaf, {3.5f, 0.5f});
  player.Wait(1.5f);
  EXPECT_TRUE(hasPrint());
  player.Put(leaf, {5.2f, 1.7f});
  player.Wait(1.5f);
  EXPECT_FALSE(hasPrint()) << "it lies opposite its twin";
  player.Put("Ribbon", {3, -0.5f});
  player.Wait(1.5f);
  EXPECT_FALSE(HasPrint(player.Thing("Ribbon"))) << "there is only one";
}

TEST(PressedLeaves, NothingTellsWhereThePawBelongsUntilItIsTaken) {
  LevelPlayer player("Pressed Leaves");
  for (std::size_t i = 0; i + 1 < s_mirrored.moves.size(); ++i) s_mirrored.moves[i](player);
  player.Wait(3);
  const SceneObject& arm = *player.Thing("Right Paw").Child("Arm");
  EXPECT_FALSE(HasPrint(arm));
  player.Put("Right Paw", {0.5f, 3.75f});
  player.Wait(1);
  EXPECT_TRUE(HasPrint(arm));
  EXPECT_EQ(player.Solution(), "");
}

TEST(PressedLeaves, ARibbonBesideTheFoldSwingsItsEndOverThere) {
  LevelPlayer player("Pressed Leaves");
  LieLikeThis(player);
  const auto end = [&] {  // how far it is seen to be aside
    Surroundings around{.place = player.Thing("Ribbon").Flat()};
    player.Thing("Ribbon").Get<EndSwings>()->Surround(DrawOrder::Get(), around);
    return around.place({0, -3}).x - around.place({0, 3}).x;
  };
  player.Put("Ribbon", {3, -0.5f});
  player.Until("to the left", [&] { return end() < -0.5f; }, 3);
  player.Put("Ribbon", {-3, -0.5f});
  player.Until("to the right", [&] { return end() > 0.5f; }, 3);
}

TEST(PressedLeaves, OnceAllLeavesHaveMetTheRibbonStirs) {
  LevelPlayer player("Pressed Leaves");
  const auto stirs = [&] {
    const auto* answers = player.Thing("Ribbon").Get<Answers>();
    return answers && answers->IsMoving();
  };
  LieLikeThis(player);
  player.Put("Ribbon", {1, -0.5f});
  for (std::size_t i = 1; i + 2 < s_mirrored.moves.size(); ++i) {
    EXPECT_FALSE(stirs());
    s_mirrored.moves[i](player);
  }
  player.Until("it does", stirs);
}

}  // namespace
