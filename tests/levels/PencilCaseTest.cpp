#include "tests/levels/LevelPlayer.h"

static const LevelSolution s_growing{
    "Pencil Case",
    "Draggables_0",
    {Put("Tomato Pencil", {-2.86f, -1}), Put("Honey Pencil", {-0.95f, -1}), Put("Lagoon Pencil", {0.95f, -1}),
     Put("Plum Pencil", {2.86f, -1}), Put("Small Eraser", {-2.46f, 1.9f}), Put("Middle Eraser", {0, 1.9f}),
     Put("Large Eraser", {2.46f, 1.9f})}};
static const LevelSolution s_shrinking{
    "Pencil Case",
    "Draggables_1",
    {Put("Tomato Pencil", {2.86f, -1}), Put("Honey Pencil", {0.95f, -1}), Put("Lagoon Pencil", {-0.95f, -1}),
     Put("Plum Pencil", {-2.86f, -1}), Put("Small Eraser", {2.46f, 1.9f}), Put("Middle Eraser", {0, 1.9f}),
     Put("Large Eraser", {-2.46f, 1.9f})}};

TEST(PencilCase, BothRowsOfThePencilCaseGrowTheSameWay) {
  LevelPlayer player("Pencil Case");
  player.hand.PlugIn();
  const char* pencils[] = {"Tomato Pencil", "Honey Pencil", "Lagoon Pencil", "Plum Pencil"};
  for (int i = 0; i < 4; ++i) player.DragByStick(pencils[i], {-2.86f + 1.9f * i, -1});
  player.DragByStick("Middle Eraser", {0, 1.9f});
  player.DragByStick("Small Eraser", {2.46f, 1.9f});
  player.DragByStick("Large Eraser", {-2.46f, 1.9f});
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "") << "the erasers grow the other way";
  player.DragByStick("Small Eraser", {0, -4.3f});
  player.DragByStick("Large Eraser", {2.46f, 1.9f});
  player.DragByStick("Small Eraser", {-2.46f, 1.9f});
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}
