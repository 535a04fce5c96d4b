#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

static const LevelSolution s_solution{
    "Garland",
    "Draggables_0",
    {Put("Moon Flag", {0, 1.5f}), Put("Sun Flag", {2.45f, 1.5f}), Put("Wave Flag", {4.9f, 1.5f}),
     Put("Heart Flag", {-2.45f, 1.5f}), Put("Sprig Flag", {-4.9f, 1.5f})}};

TEST(Garland, AGarlandGrowsFromItsMiddleUnderAFinger) {
  LevelPlayer player("Garland");
  auto hangsAt = [&](const char* flag) { return player.Loose(flag).InsideTarget() ? player.At(flag).x : -100; };
  struct Flag {
    const char* name;
    float to, at;
  };
  for (const Flag& flag : {Flag{"Moon Flag", -4.9f, 0},
                           {"Sun Flag", 4.9f, 2.45f},
                           {"Wave Flag", 4.9f, 4.9f},
                           {"Heart Flag", -4.9f, -2.45f},
                           {"Sprig Flag", -4.9f, -4.9f}}) {
    player.DragByFinger(flag.name, {flag.to, 1.5f});
    player.Wait(0.5f);
    EXPECT_NEAR(hangsAt(flag.name), flag.at, 0.2f) << flag.name;
  }
  player.GoesOnTo("Tin");
}

TEST(Garland, AFlagSinksToTheTableWhereNoPegIsNear) {
  LevelPlayer player("Garland");
  player.Put("Heart Flag", {8, 0.5f});
  player.Wait(2);
  EXPECT_NEAR(player.At("Heart Flag").y, -2.1f, 0.2f);
  player.Put("Heart Flag", {-1, -3.5f});
  player.Wait(2);
  EXPECT_NEAR(player.At("Heart Flag").y, -3.5f, 0.1f) << "there it lies where it was put";
}
