#include "engine/render/SpriteRenderer.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kSoil = -1.98f;
constexpr float kPlaces[] = {-6.1f, -3.65f, -1.2f, 1.25f, 3.7f};

Move Plant(const char* cactus, int place) { return Put(cactus, {kPlaces[place], kSoil}); }

const LevelSolution s_byRoots{
    "Cactus Shelf", "Shuffleables_0", {Plant("Cactus 3", 0), Plant("Cactus 1", 1), Plant("Cactus 5", 2)}};

TEST(CactusShelf, PullThemselvesOutRootsAndAll) {
  LevelPlayer player("Cactus Shelf");
  for (const Move& move : s_byRoots.moves) move(player);
  player.Wait(5);
  for (const char* cactus : {"Cactus 1", "Cactus 2", "Cactus 3", "Cactus 4", "Cactus 5"}) {
    EXPECT_NEAR(player.At(cactus).y, player.At("Looked At").y, 0.01f) << cactus;
    EXPECT_EQ(player.Thing(cactus).Get<SpriteRenderer>()->sortingLayer, SortingLayer::Foreground) << cactus;
  }
  player.Wait(6);
  for (const char* cactus : {"Cactus 1", "Cactus 5"}) EXPECT_NEAR(player.At(cactus).y, kSoil, 0.01f) << "and back";
}

TEST(CactusShelf, AreInNoOrderAtFirst) {
  LevelPlayer player("Cactus Shelf");
  player.Tap("Cactus 3");
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "");
}

TEST(CactusShelf, SoundHorribleInOrderOfHeight) {
  LevelPlayer player("Cactus Shelf");
  for (int i : {0, 1, 2}) Plant(std::array{"Cactus 5", "Cactus 4", "Cactus 3"}[i], i)(player);
  player.Until("the tallest is out", [&] { return player.At("Cactus 5").y > kSoil + 2; });
  player.Wait(4);
  for (int i : {0, 1, 2, 3}) Plant(std::array{"Cactus 1", "Cactus 2", "Cactus 3", "Cactus 4"}[i], i)(player);
  player.Until("the smallest is out", [&] { return player.At("Cactus 1").y > kSoil + 2; });
  player.Wait(4);
  EXPECT_EQ(player.Solution(), "");
  for (const char* cactus : {"Cactus 1", "Cactus 5"}) EXPECT_NEAR(player.At(cactus).y, kSoil, 0.01f) << cactus;
  for (int i : {0, 1, 2}) s_byRoots.moves[i](player);
  player.Until("it is solved", [&] { return player.Solution() == "Shuffleables_0"; });
}

TEST(CactusShelf, ShowTheirRootsInAnyOrderThatTheHandLeaves) {
  LevelPlayer player("Cactus Shelf");
  player.Wait(5);
  EXPECT_NEAR(player.At("Cactus 4").y, kSoil, 0.01f) << "untouched";
  Plant("Cactus 1", 3)(player);  // the green ones, and the blue ones
  player.Until("all hang there", [&] { return player.At("Cactus 5").y > kSoil + 2.5f; });
  EXPECT_GT(player.At("Cactus 2").y, kSoil + 2.5f);
  player.Drag("Cactus 4", {kPlaces[0], kSoil + 1});
  player.Wait(0.6f);
  EXPECT_NEAR(player.At("Cactus 4").x, kPlaces[0], 0.01f) << "taken out of the air";
  EXPECT_NEAR(player.At("Cactus 5").y, kSoil, 0.01f) << "the others go back";
}

}  // namespace
