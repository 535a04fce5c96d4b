#include "game/mechanics/peeling/RemovableObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// A guest may have been faster.
Move Sweep(std::string crumb, Vec2 over) {
  return [=](LevelPlayer& player) {
    auto isOut = [&] { return !player.Thing(crumb).IsActive(); };
    if (player.Thing(crumb).Get<RemovableObject>()->Placed()) return;
    player.Try(crumb, over);
    player.Until("it is out", isOut, 2);
  };
}

constexpr Vec2 kBeak{4.3f, 2.8f};  // of the first guest

const LevelSolution s_allOut{
    "Breakfast Tray",
    "Removables_0",
    {Sweep("Crumb 1", {-8.6f, -2.8f}), Sweep("Crumb 2", {0.5f, -4.7f}), Sweep("Crumb 3", {-6.5f, 4.7f}),
     Sweep("Crumb 4", {8.6f, -2}), Sweep("Crumb 5", {8.6f, 2}), Sweep("Croissant", {-3, -4.7f})}};

TEST(BreakfastTray, AGuestComesWhereACrumbWentAndTheCatLast) {
  LevelPlayer player("Breakfast Tray");
  auto isHere = [&](const char* guest) { return player.Thing(guest).IsActive(); };
  Sweep("Crumb 4", {8.6f, -1})(player);
  EXPECT_TRUE(isHere("Sparrow 5"));
  for (const char* crumb : {"Crumb 1", "Crumb 2", "Crumb 3"}) Sweep(crumb, {player.At(crumb).x, -4.7f})(player);
  EXPECT_FALSE(isHere("Cat"));
  Sweep("Crumb 5", {8.6f, 2})(player);
  EXPECT_TRUE(isHere("Cat")) << "for the croissant";
}

TEST(BreakfastTray, TheFirstGuestWantsADrinkBeforeItEats) {
  LevelPlayer player("Breakfast Tray");
  const Vec2 crumb = player.At("Crumb 5"), cup = player.At("Cup");
  player.Try("Crumb 5", kBeak);
  player.Wait(1);
  EXPECT_NEAR(player.At("Crumb 5").x, crumb.x, 0.1f) << "it was refused";
  player.Try("Cup", {-1, -2});
  player.Wait(1);
  EXPECT_NEAR(player.At("Cup").x, cup.x, 0.1f) << "it belongs on its place";
  EXPECT_TRUE(player.Thing("Thirst").IsActive());
  player.Try("Cup", kBeak);
  player.Wait(3);
  EXPECT_FALSE(player.Thing("Thirst").IsActive());
  EXPECT_FALSE(player.Thing("Dregs").IsActive());
  EXPECT_NEAR(player.At("Cup").x, cup.x, 0.1f);
  for (const char* thing : {"Crumb 5", "Crumb 3", "Crumb 1", "Crumb 2", "Crumb 4", "Croissant"})
    Sweep(thing, kBeak)(player);
  EXPECT_EQ(player.Solution(), "Removables_0");
}

TEST(BreakfastTray, OneGuestHelpsItself) {
  LevelPlayer player("Breakfast Tray");
  Sweep("Crumb 1", {-8.6f, -2.8f})(player);
  EXPECT_TRUE(player.Thing("Sparrow 2").IsActive());
  player.Until(
      "the nearest crumb is gone", [&] { return !player.Thing("Crumb 3").IsActive(); }, 5);
  player.Wait(6);
  EXPECT_TRUE(player.Thing("Crumb 2").IsActive()) << "that was enough";
}

TEST(BreakfastTray, TheCatComesAtOnceForTheCroissant) {
  LevelPlayer player("Breakfast Tray");
  Sweep("Croissant", {-3, -4.7f})(player);
  EXPECT_TRUE(player.Thing("Cat").IsActive());
  for (const char* crumb : {"Crumb 1", "Crumb 2", "Crumb 3", "Crumb 4", "Crumb 5"})
    Sweep(crumb, {player.At(crumb).x, player.At(crumb).y > 0 ? 4.7f : -4.7f})(player);
  EXPECT_EQ(player.Solution(), "Removables_0");
}

}  // namespace
