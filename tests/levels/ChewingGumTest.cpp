#include "engine/core/SceneObject.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Any wad that shuts no hole yet. All have the same name.
Move Shut(std::string hole) {
  return [=](LevelPlayer& player) {
    player.Until("it is open", [&] { return player.Thing(hole).IsActive(); });
    for (const StickerObject* gum : player.Level()->LevelTransform()->AllInChildren<StickerObject>()) {
      if (gum->Placed()) continue;
      gum->object().name = "This Gum";
      player.Put("This Gum", player.At(hole));
      gum->object().name = "Gum";
      break;
    }
    player.Wait(0.5f);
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

}  // namespace
