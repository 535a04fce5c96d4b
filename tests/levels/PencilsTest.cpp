#include "tests/levels/LevelPlayer.h"

static const LevelSolution s_growing{"Pencils",
                                     "Draggables_0",
                                     {Put("Tomato Pencil", {-3.15f, 0.3f}), Put("Honey Pencil", {-1.05f, 0.3f}),
                                      Put("Lagoon Pencil", {1.05f, 0.3f}), Put("Plum Pencil", {3.15f, 0.3f})}};
static const LevelSolution s_shrinking{"Pencils",
                                       "Draggables_1",
                                       {Put("Tomato Pencil", {3.15f, 0.3f}), Put("Honey Pencil", {1.05f, 0.3f}),
                                        Put("Lagoon Pencil", {-1.05f, 0.3f}), Put("Plum Pencil", {-3.15f, 0.3f})}};

TEST(Pencils, AMixedTrayCanBeSortedAfterAll) {
  LevelPlayer player("Pencils");
  player.Put("Tomato Pencil", {-3.15f, 0.3f});
  player.Put("Plum Pencil", {-1.05f, 0.3f});
  player.Put("Lagoon Pencil", {1.05f, 0.3f});
  player.Put("Plum Pencil", {3.15f, 0.3f});
  player.Put("Honey Pencil", {-1.05f, 0.3f});
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Pencils, APencilThatLiesOnAnotherTakesItsPlaceOnceThatHasGone) {
  LevelPlayer player("Pencils");
  player.Put("Tomato Pencil", {3.15f, 0.3f});
  player.Put("Honey Pencil", {-1.05f, 0.3f});
  player.Put("Lagoon Pencil", {1.05f, 0.3f});
  player.Put("Plum Pencil", {-3.15f, 0.3f});
  player.Put("Tomato Pencil", {-3.15f, 0.3f});
  player.Point(player.At("Plum Pencil") - Vec2{0, 1.2f});  // it is the longer one
  player.Press();
  player.Point({3.15f, -0.9f});
  player.Release();
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}
