#include "tests/levels/LevelPlayer.h"

namespace {

Move Sweep(std::string crumb, Vec2 over) {
  return [=](LevelPlayer& player) {
    player.Try(crumb, over);
    player.Until(
        "it is out", [&] { return !player.Thing(crumb).IsActive(); }, 2);
  };
}

const LevelSolution s_allOut{
    "Breakfast Tray",
    "Removables_0",
    {Sweep("Crumb 1", {-8.6f, -2.8f}), Sweep("Crumb 2", {0.5f, -4.7f}), Sweep("Crumb 3", {1, 4.7f}),
     Sweep("Crumb 4", {-6.5f, 4.7f}), Sweep("Crumb 5", {8.6f, -2}), Sweep("Crumb 6", {8.6f, 2}),
     Sweep("Croissant", {-3, -4.7f})}};

TEST(BreakfastTray, AGuestComesWhereACrumbWentAndTheCatLast) {
  LevelPlayer player("Breakfast Tray");
  auto isHere = [&](const char* guest) { return player.Thing(guest).IsActive(); };
  Sweep("Crumb 5", {8.6f, -1})(player);
  EXPECT_TRUE(isHere("Sparrow 5"));
  Sweep("Crumb 3", {0.6f, 4.7f})(player);
  EXPECT_FALSE(isHere("Cat")) << "though that edge is its own";
  for (const char* crumb : {"Crumb 1", "Crumb 2", "Crumb 4"}) Sweep(crumb, {player.At(crumb).x, -4.7f})(player);
  EXPECT_FALSE(isHere("Cat"));
  Sweep("Crumb 6", {5, 4.7f})(player);
  EXPECT_TRUE(isHere("Cat"));
}

TEST(BreakfastTray, AGuestTakesWhatIsLaidBeforeIt) {
  LevelPlayer player("Breakfast Tray");
  const Vec2 beak{4.3f, 2.8f};
  for (const char* crumb : {"Crumb 4", "Crumb 3", "Crumb 6", "Crumb 1", "Crumb 2", "Crumb 5", "Croissant"})
    Sweep(crumb, beak)(player);
  EXPECT_EQ(player.Solution(), "Removables_0");
}

TEST(BreakfastTray, TheCatComesAtOnceForTheCroissant) {
  LevelPlayer player("Breakfast Tray");
  Sweep("Croissant", {-3, -4.7f})(player);
  EXPECT_TRUE(player.Thing("Cat").IsActive());
  for (const char* crumb : {"Crumb 1", "Crumb 2", "Crumb 3", "Crumb 4", "Crumb 5", "Crumb 6"})
    Sweep(crumb, {player.At(crumb).x, player.At(crumb).y > 0 ? 4.7f : -4.7f})(player);
  EXPECT_EQ(player.Solution(), "Removables_0");
}

}  // namespace
