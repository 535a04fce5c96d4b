#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/basil/PluckLeaf.h"
#include "tests/game/objects/Tray.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Pluck(const std::string& leaf) { return Put(leaf, {7, -1}); }

std::vector<Move> CutAll() {
  std::vector<Move> moves;
  for (const char* dead : {"Nibbled 4", "Nibbled 3", "Nibbled 2", "Nibbled 1"}) moves.push_back(Pluck(dead));
  for (int tip = 1; tip <= 9; ++tip) moves.push_back(Pluck("Tip " + std::to_string(tip)));
  moves.push_back(Put("Napkin", {3, -1}));
  return moves;
}

const LevelSolution s_fullHead{"Basil", "Pluckables_0", CutAll(), 7, 1.8f};

TEST(Basil, WhereATipIsPinchedOffTwoGrow) {
  LevelPlayer player("Basil");
  const auto face = [&] { return player.Thing("Face").Get<Animator>()->CurrentState().name; };
  const auto tips = [&] {
    return std::ranges::count_if(player.Thing("Hair").AllInChildren<PluckLeaf>(),
                                 [](const PluckLeaf* leaf) { return !leaf->plucked; });
  };
  Pluck("Nibbled 1")(player);
  EXPECT_EQ(face(), "Ah");
  EXPECT_EQ(tips(), 3);
  player.Until("it is as bald as before", [&] { return face() == "Bald"; }, 2);
  Pluck("Tip 2")(player);
  EXPECT_EQ(face(), "Marvels");
  EXPECT_EQ(tips(), 4);
  player.Until("there is hope", [&] { return face() == "Calm"; }, 2);
  Pluck("Tip 6")(player);
  EXPECT_EQ(tips(), 5);

  const Vec2 home = player.At("Tuft 5");
  Pluck("Tuft 5")(player);
  EXPECT_EQ(face(), "Ouch");
  player.Until("it grows back", [&] { return player.At("Tuft 5") == home; }, 5);
  EXPECT_TRUE(player.Thing("Tip 6").Get<PluckLeaf>()->plucked);
}

TEST(Basil, WhatWasCutOffItchesUntilTheNapkinIsGone) {
  LevelPlayer player("Basil");
  const std::vector<Move> moves = CutAll();
  for (std::size_t i = 0; i + 1 < moves.size(); ++i) moves[i](player);
  const auto itches = [&] { return player.Thing("Face").Get<Animator>()->CurrentState().name == "Itches"; };
  player.Until("it itches", itches, 4);
  EXPECT_TRUE(player.Thing("Cuttings").IsActive());
  player.Until("for a moment", [&] { return !itches(); }, 2);
  player.Until("and again", itches, 3);
  player.Point(player.At("Napkin"));
  player.Press();
  player.Point({3, -2});
  EXPECT_GT(DrawnAt(player.Thing("Napkin")), DrawnAt(player.Thing("Jar"))) << "it is carried past that";
  player.Release();
  player.Until("it is rid of them", [&] { return player.Solution() != ""; }, 2);
}

TEST(Basil, SeesTheScissors) {
  LevelPlayer player("Basil");
  player.Click(player.At("Scissors") + Vec2{-0.2f, 1.1f});
  player.Until("ouch", [&] { return player.Thing("Face").Get<Animator>()->CurrentState().name == "Ouch"; }, 1);
  player.Until(
      "bald as before", [&] { return player.Thing("Face").Get<Animator>()->CurrentState().name == "Bald"; }, 4);
}

TEST(Basil, ScissorsCutWhatCanBePinchedOff) {
  LevelPlayer player("Basil");
  const Vec2 handle{-0.2f, 1.1f}, jar = player.At("Scissors");
  const auto face = [&] { return player.Thing("Face").Get<Animator>()->CurrentState().name; };
  const auto cut = [&](Vec2 at) {
    player.Drag(player.At("Scissors") + handle, at);
    player.Until("they are back", [&] { return Length(player.At("Scissors") - jar) < 0.01f; }, 3);
  };
  player.Drag(jar + handle, player.At("Tip 2") + Vec2{0, 0.9f});
  EXPECT_EQ(face(), "Marvels");
  EXPECT_TRUE(player.Thing("Tip 2").Get<PluckLeaf>()->plucked);
  EXPECT_TRUE(player.Thing("Tip 2").Get<PluckLeaf>()->Placed());
  EXPECT_TRUE(player.Thing("Shoot 3").IsActive());
  player.Wait(2);
  cut(player.At("Pot"));
  cut({3, -3});
  EXPECT_EQ(player.Solution(), "");
}

// ---- Leaves of a plant that is grown in play

struct Gardener : Component, IPlantGrower {
  SETTINGS(Component)
  void RepositionPluckLeaf(PluckLeaf& leaf) override { leaf.object().SetPosition({1, 2, 0}); }
};

REGISTER_COMPONENT(Gardener)

struct GrownLeaf : Tray {
  Gardener& gardener = *NewObject("Gardener", tray)->Add<Gardener>();
  PluckLeaf& leaf = *Box("Copy", {-3, 0}, {1, 1}, "Object", *tray).object().Add<PluckLeaf>();
  SpriteRenderer& picture = *NewObject("Picture", NewObject("Turns", &leaf.object()))->Add<SpriteRenderer>();
};

TEST_F(GrownLeaf, GrowsBackWhereItsPlantHasIt) {
  auto& animator = *picture.object().Add<Animator>();
  leaf.Init(gardener, "Leaf", nullptr, {0.4f, 0.8f, 0.4f, 1}, true, false);
  EXPECT_EQ(leaf.object().name, "Leaf");
  EXPECT_EQ(leaf.Animator(), &animator) << "wherever that is below it";
  EXPECT_TRUE(leaf.isValidPluckable);
  Begin();
  leaf.plucked = true;
  leaf.Respawn();
  EXPECT_FALSE(leaf.plucked);
  EXPECT_EQ(leaf.object().Position().xy(), Vec2(1, 2));
}

TEST_F(GrownLeaf, IsPalerUnderThePointer) {
  const Color green{0.4f, 0.8f, 0.4f, 1};
  leaf.Init(gardener, "Leaf", nullptr, green, true, true);
  Begin();
  for (int i = 0; i < 2; ++i) {
    Carry({-3, 0});
    EXPECT_NEAR(picture.color.r, 0.49f, 0.001f);
    EXPECT_NEAR(picture.color.g, 0.83f, 0.001f);
    Carry({3, 0});
    EXPECT_EQ(picture.color, green);
  }
  Carry({-3, 0});
  leaf.object().Get<HighlightPluckLeaf>()->SetEnabled(false);
  EXPECT_EQ(picture.color, green);
}

}  // namespace
