#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/LevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const LevelSolution s_eachTailInItsFish{"Paper Knives",
                                        "Draggables_0",
                                        {Put("Tomato Tail", {-4.35f, 3.5f}), Put("Plum Tail", {-1.5f, 1.75f}),
                                         Put("Honey Tail", {-4.6f, -1.35f}), Put("Rose Tail", {-3.3f, -3.6f})}};

TEST(PaperKnives, FishTakeTheirBonesOnlyInPeace) {
  LevelPlayer player("Paper Knives");
  const SceneObject &fish = player.Thing("Rose Fish"), &tail = player.Thing("Rose Tail");
  const Asset<Sprite> bent = fish.Get<SpriteRenderer>()->sprite;
  player.Point(fish.Get<LevelObject>()->SelectionPoint());
  player.Press();
  player.Point({2, 0});
  EXPECT_NE(fish.Get<SpriteRenderer>()->sprite, bent) << "stiff in the hand";
  player.Release();
  EXPECT_EQ(fish.Get<SpriteRenderer>()->sprite, bent);

  player.Drag(fish.Get<LevelObject>()->SelectionPoint(), player.At("Rose Tail") - Vec2{1.85f, 0});
  player.Wait(1);
  EXPECT_FALSE(tail.IsIn(fish)) << "pulled over its bones";
  player.Drag(fish.Get<LevelObject>()->SelectionPoint(), {-1, -2});
  player.Put("Rose Tail", player.At("Rose Fish"));
  EXPECT_TRUE(tail.IsIn(fish));
  player.Drag(fish.Get<LevelObject>()->SelectionPoint(), {0, 2});
  player.Wait(0.5f);
  EXPECT_TRUE(tail.IsIn(fish)) << "taken along";
  EXPECT_NEAR(player.At("Rose Tail").x, player.At("Rose Fish").x, 0.01f);
}

TEST(PaperKnives, FishSpitOutTheBonesOfOthers) {
  LevelPlayer player("Paper Knives");
  const Vec2 lay = player.At("Plum Tail");
  player.Drag("Plum Tail", player.At("Rose Fish"));
  player.Until("it thinks of its own",
               [&] { return player.Thing("Rose Bones").Child("Bubble")->LocalScale().x > 0.9f; });
  player.Wait(2);
  EXPECT_LT(Length(player.At("Plum Tail") - lay), 0.1f);
}

}  // namespace
