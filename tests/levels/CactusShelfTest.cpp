#include "engine/render/SpriteRenderer.h"
#include "tests/levels/DrawnAt.h"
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
  player.Wait(5);
  EXPECT_NEAR(player.At("Cactus 4").y, kSoil, 0.01f) << "untouched";
  for (int i : {0, 1, 2}) Plant(std::array{"Cactus 5", "Cactus 4", "Cactus 3"}[i], i)(player);
  float highest = kSoil;
  for (const char* cactus : {"Cactus 5", "Cactus 3", "Cactus 1"})  // from left to right
    player.Until("it hops",
                 [&] { return highest = std::max(highest, player.At(cactus).y), player.At(cactus).y > kSoil + 0.5f; });
  EXPECT_LT(highest, kSoil + 0.8f) << "how long their roots are is for the hand to find";
  player.Drag("Cactus 4", {kPlaces[0], kSoil + 1});
  player.Wait(0.6f);
  EXPECT_NEAR(player.At("Cactus 4").x, kPlaces[0], 0.01f);
  for (const char* cactus : {"Cactus 1", "Cactus 4"}) EXPECT_NEAR(player.At(cactus).y, kSoil, 0.01f) << cactus;
  for (const Move& move : s_byRoots.moves) move(player);
  Plant("Cactus 2", 3)(player);
  player.Until("it is solved", [&] { return player.Solution() == "Shuffleables_0"; });
}

TEST(CactusShelf, TheFlowerLeapsToTheCatInSight) {
  LevelPlayer player("Cactus Shelf");
  for (const Move& move : s_byRoots.moves) move(player);
  const SceneObject& flower = *player.Thing("Sits").Child("Flower");
  player.Until("it leaps", [&] { return flower.IsActive(); });
  EXPECT_GT(DrawnAt(flower), DrawnAt(player.Thing("Cactus 4")));
}

}  // namespace
