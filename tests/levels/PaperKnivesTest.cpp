#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/LevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const LevelSolution s_eachTailInItsFish{"Paper Knives",
                                        "Draggables_0",
                                        {Put("Tomato Tail", {-4.35f, 3.5f}), Put("Plum Tail", {-1.5f, 1.75f}),
                                         Put("Honey Tail", {-4.6f, -1.35f}), Put("Rose Tail", {-3.3f, -3.6f})}};

TEST(PaperKnives, FishShrinkBackFromTheHandAndKeepThatShapeWithTheirBones) {
  LevelPlayer player("Paper Knives");
  const SceneObject &fish = player.Thing("Rose Fish"), &tail = player.Thing("Rose Tail");
  const auto shape = [&] { return fish.Get<SpriteRenderer>()->sprite->name; };
  const std::string inPeace = shape();
  player.Point(fish.Get<LevelObject>()->SelectionPoint());
  player.Press();
  player.Point({2, 0});
  const std::string touched = shape();
  EXPECT_NE(touched, inPeace);
  player.Release();
  player.Wait(1);
  EXPECT_EQ(shape(), inPeace);

  player.Drag(fish.Get<LevelObject>()->SelectionPoint(), player.At("Rose Tail") - Vec2{1.85f, 0});
  player.Wait(1);
  EXPECT_FALSE(tail.IsIn(fish)) << "pulled over its bones";
  player.Drag(fish.Get<LevelObject>()->SelectionPoint(), {-1, -2});
  player.Put("Rose Tail", player.At("Rose Fish"));
  EXPECT_TRUE(tail.IsIn(fish));
  player.Drag(fish.Get<LevelObject>()->SelectionPoint(), {0, 2});
  player.Wait(1);
  EXPECT_TRUE(tail.IsIn(fish)) << "taken along";
  EXPECT_NEAR(player.At("Rose Tail").x, player.At("Rose Fish").x, 0.01f);
  EXPECT_EQ(shape(), touched);
}

// Those of the honey fish are bent as the plum one lies there; only, it doesn't lie still.
TEST(PaperKnives, FishSpitOutBonesThatOnlyLookRight) {
  LevelPlayer player("Paper Knives");
  const auto shape = [&](const char* fish) { return player.Thing(fish).Get<SpriteRenderer>()->sprite->name; };
  const Vec2 lay = player.At("Honey Tail");
  player.Drag("Honey Tail", player.At("Plum Fish"));
  player.Wait(0.3f);
  EXPECT_EQ(shape("Plum Fish"), "fish_leather_plum");
  player.Wait(2.5f);
  EXPECT_LT(Length(player.At("Honey Tail") - lay), 0.1f);
  EXPECT_EQ(shape("Plum Fish"), "fish_rests_plum");
}

}  // namespace
