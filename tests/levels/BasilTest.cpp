#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/basil/PluckLeaf.h"
#include "tests/game/objects/Tray.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Pluck(const char* leaf) { return Put(leaf, {7, -1}); }

const LevelSolution s_oddLeaves{"Basil", "Pluckables_0", {Pluck("Odd 2"), Pluck("Odd 3"), Pluck("Odd 1")}};

TEST(Basil, ALeafWithATwinHurtsAndGrowsBackAlone) {
  LevelPlayer player("Basil");
  const auto face = [&] { return player.Thing("Face").Get<Animator>()->CurrentState().name; };
  const Vec2 home = player.At("Left 3");
  Pluck("Odd 2")(player);
  EXPECT_EQ(face(), "Ah");
  player.Wait(2.5f);
  Pluck("Left 3")(player);
  EXPECT_EQ(face(), "Ouch");
  player.Wait(2.5f);
  Pluck("Left 3")(player);
  player.Until("it thinks of its hair", [&] { return player.Thing("Bubble").LocalScale().x > 0.5f; });
  player.Wait(3);
  EXPECT_EQ(face(), "Calm");
  EXPECT_FALSE(player.Thing("Left 3").Get<PluckLeaf>()->plucked);
  EXPECT_EQ(player.At("Left 3"), home);
  EXPECT_TRUE(player.Thing("Odd 2").Get<PluckLeaf>()->plucked);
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
