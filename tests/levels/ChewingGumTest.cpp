#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

std::vector<StickerObject*> AllGum(LevelPlayer& player) {
  return player.Level()->LevelTransform()->AllInChildren<StickerObject>();
}
void Stick(LevelPlayer& player, const StickerObject& gum, Vec2 to) {  // all have the same name
  gum.object().name = "This Gum";
  player.Put("This Gum", to);
  gum.object().name = "Gum";
  player.Wait(0.5f);
}

// Any wad that shuts no hole yet.
Move Shut(std::string hole) {
  return [=](LevelPlayer& player) {
    player.Until("it is open", [&] { return player.Thing(hole).IsActive(); });
    const std::vector<StickerObject*> all = AllGum(player);
    Stick(player, **std::ranges::find_if(all, [](auto* gum) { return !gum->Placed(); }), player.At(hole));
  };
}

const LevelSolution s_oneOnEach{
    "Chewing Gum", "Stickables_0", {Shut("Hole 1"), Shut("Hole 2"), Shut("Hole 3"), Shut("Hole 4"), Shut("Last Hole")}};

TEST(ChewingGum, LiftsWhoeverSitsOnTheLastHole) {
  LevelPlayer player("Chewing Gum");
  float height = player.At("Cat").y;
  for (const char* hole : {"Hole 3", "Hole 1", "Hole 4", "Hole 2"}) {
    EXPECT_FALSE(player.Thing("Last Hole").IsActive());
    Shut(hole)(player);
    player.Wait(0.5f);
    EXPECT_GT(player.At("Cat").y, height) << hole;
    height = player.At("Cat").y;
  }
  Shut("Last Hole")(player);
  player.Wait(0.3f);
  EXPECT_LT(player.At("Cat").y, height - 1);
}

TEST(ChewingGum, WhatSticksWhereTheLastHoleBreaksOpenShutsIt) {
  LevelPlayer player("Chewing Gum");
  for (int i = 0; i < 4; ++i) s_oneOnEach.moves[i](player);
  player.Wait(2);
  player.Put("Gum", player.At("Last Hole"));  // off another one, so that the cat comes down on it
  player.Wait(2);
  for (const char* hole : {"Hole 1", "Hole 2", "Hole 3", "Hole 4"})
    if (player.Solution().empty() && std::ranges::none_of(AllGum(player), [&](const StickerObject* gum) {
          return Length(gum->object().Position().xy() - player.At(hole)) < 0.3f;
        }))
      Stick(player, *AllGum(player).back(), player.At(hole));
  player.Until("it is solved", [&] { return player.Solution() != ""; }, 5);
}

TEST(ChewingGum, GivesTheLollipopAFaceThatWinks) {
  LevelPlayer player("Chewing Gum");
  const std::vector<StickerObject*> gum = AllGum(player);
  Stick(player, *gum[2], {-6, 0.3f});
  Stick(player, *gum[3], {-6.6f, -0.7f});
  EXPECT_FALSE(player.Thing("Lollipop").Get<Answers>()->IsMoving());
  Stick(player, *gum[4], {-5.4f, -0.7f});
  player.Until("it winks", [&] { return player.Thing("Lollipop").Get<Answers>()->IsMoving(); }, 1);
}

TEST(ChewingGum, StuckAnywhereElseTheCatThinksOfAHole) {
  LevelPlayer player("Chewing Gum");
  Stick(player, *AllGum(player).front(), {-6, 0.3f});
  player.Until("it thinks", [&] { return player.Thing("Thought").Child("Bubble")->LocalScale().x > 0.5f; });
}

TEST(ChewingGum, SticksToTheCatAndIsNotLostBehindIt) {
  LevelPlayer player("Chewing Gum");
  const Vec2 cat = player.At("Cat");
  player.Drag(Vec2{-6.85f, 1.2f}, cat);
  player.Wait(0.5f);
  player.Drag(cat, {-6, 0});
  ASSERT_TRUE(player.taken);
  EXPECT_EQ(player.taken->name, "Gum");
}

}  // namespace
