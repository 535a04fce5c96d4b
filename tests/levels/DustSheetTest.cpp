#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Over(Vec2 place) {
  return [=](LevelPlayer& player) {
    player.Put("Sheet", place);
    player.Wait(3);
  };
}

std::vector<Move> EverywhereThenNowhere() {
  std::vector<Move> moves = {Put("Sheet", {-3, -3})};
  for (const Vec2 place : {Vec2{-6.05f, -0.85f}, {-0.8f, -1.55f}, {3.8f, -2.85f}, {3.7f, 1.9f}, {0, 0}})
    moves.push_back(Over(place));
  return moves;
}

const LevelSolution s_oneAfterAnother{"Dust Sheet", "Cats_0", EverywhereThenNowhere()};

int Found(LevelPlayer& player) { return player.Thing("Count").Get<IndexedAttribute>()->CurrentIndex; }

TEST(DustSheet, FindsOneAfterAnother) {
  LevelPlayer player("Dust Sheet");
  player.Wait(1);
  EXPECT_EQ(Found(player), 0) << "it lies there already";
  Over({-0.8f, -1.55f})(player);
  EXPECT_EQ(Found(player), 0) << "nobody plays yet";
  Over({-6.05f, -0.85f})(player);
  EXPECT_EQ(Found(player), 1);
  Over({3.8f, -2.85f})(player);
  EXPECT_EQ(Found(player), 1) << "nobody drinks yet";
  Over({-6.05f, -0.85f})(player);
  EXPECT_EQ(Found(player), 1) << "that one has gone";
  Over({-0.8f, -1.55f})(player);
  EXPECT_EQ(Found(player), 3) << "two play together";
  for (const Vec2 place : {Vec2{3.8f, -2.85f}, {3.7f, 1.9f}}) Over(place)(player);
  player.Wait(3);
  EXPECT_EQ(Found(player), 7) << "the last one waits for the hand";
  EXPECT_NEAR(player.At("March").x, 4.8f - 7 * 0.6f, 0.01f) << "a step for each cat";
  const SpriteRenderer& sheet = *player.Thing("Sheet").Get<SpriteRenderer>();
  player.Until("it stirs under the sheet", [&] { return sheet.sprite->name == "dust_sheet_awake"; }, 4);
}

}  // namespace
