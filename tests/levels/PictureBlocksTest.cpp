#include "game/mechanics/switches/IndexedSprite.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const Move s_ears = Tap("Ears Block"), s_eyes = Tap("Eyes Block"), s_paws = Tap("Paws Block");

const LevelSolution s_pleased{"Picture Blocks", "Indexables_0", {s_eyes, s_eyes, s_ears, s_ears}, 0, 0.5f};
const LevelSolution s_startled{"Picture Blocks", "Indexables_1", {s_paws, s_eyes, s_eyes, s_ears, s_ears}, 0, 0.5f};
const LevelSolution s_cross{
    "Picture Blocks", "Indexables_2", {s_paws, s_paws, s_eyes, s_eyes, s_ears, s_ears}, 0, 0.5f};

// From the top.
std::vector<int> Shown(LevelPlayer& player) {
  std::vector<int> shown;
  for (const char* part : {"Ears", "Eyes", "Mouth", "Paws"})
    shown.push_back(player.Thing(std::string(part) + " Block").Get<IndexedSprite>()->CurrentIndex);
  return shown;
}

TEST(PictureBlocks, WhatStandsOnABlockTurnsAlongAndTheCatCopiesIt) {
  LevelPlayer player("Picture Blocks");
  using Sides = std::vector<int>;
  EXPECT_EQ(Shown(player), (Sides{2, 1, 0, 0}));
  for (const auto& [turned, shown] : {std::pair{"Ears", Sides{0, 1, 0, 0}},
                                      {"Eyes", Sides{1, 2, 0, 0}},
                                      {"Mouth", Sides{2, 0, 1, 0}},
                                      {"Paws", Sides{0, 1, 2, 1}}}) {
    SCOPED_TRACE(turned);
    player.Tap(std::string(turned) + " Block");
    EXPECT_EQ(Shown(player), shown);
    const SceneObject& cat = player.Thing("Cat");
    Sides copied;
    for (const char* part : {"Head/Ears", "Head/Eyes", "Head/Mouth", "Paws"})
      copied.push_back(cat.AtPath(part)->Get<IndexedSprite>()->CurrentIndex);
    EXPECT_EQ(copied, shown);
  }
}

TEST(PictureBlocks, ATowerCountsOnlyOnceAllOfItHasTurned) {
  LevelPlayer player("Picture Blocks");
  for (const char* turned : {"Ears", "Eyes", "Ears", "Ears"}) player.Tap(std::string(turned) + " Block");
  ASSERT_EQ(Shown(player), (std::vector{0, 2, 0, 0}));
  player.Tap("Eyes Block");  // would agree, but for the ears on it
  EXPECT_EQ(Shown(player), (std::vector{1, 0, 0, 0}));
  EXPECT_EQ(player.Solution(), "");
}

TEST(PictureBlocks, TheOddOneStandsOut) {
  LevelPlayer player("Picture Blocks");
  const Vec2 inTower = player.At("Eyes Block");
  player.Tap("Ears Block");  // as pleased as mouth and paws
  EXPECT_GT(player.At("Eyes Block").x, inTower.x + 0.2f);
  player.Tap("Ears Block");
  for (const char* upper : {"Ears Block", "Eyes Block"})
    EXPECT_GT(player.At(upper).x, player.At("Mouth Block").x + 0.2f) << upper << ": two of one mind on two of another";
  player.Tap("Ears Block");
  EXPECT_NEAR(player.At("Eyes Block").x, inTower.x, 0.01f);
}

}  // namespace
