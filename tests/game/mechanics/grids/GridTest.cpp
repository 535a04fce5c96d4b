#include "game/mechanics/grids/Grid.h"
#include "tests/game/mechanics/grids/GridTray.h"

namespace {

struct Grids : GridTray<> {
  Grid grid{{3, 2, 3, 2}, nullptr};
  GridObject &a = Block("A", -1), &b = Block("B", -1);

  void Fill(GridObject& block, std::initializer_list<int> cells) {
    for (int cell : cells) grid.cells[cell].containedObjects->push_back(&block);
  }
};

std::vector<int> IndicesOf(const Grid::Cells& cells) {
  std::vector<int> indices;
  for (const Grid::Cell* cell : cells) indices.push_back(cell->index);
  return indices;
}

TEST_F(Grids, KnowWhatLiesOutside) {
  EXPECT_TRUE(grid.cells[4].xPos == 1 && grid.cells[4].yPos == 1);
  EXPECT_EQ(grid.GetCellIndex(3, 0), -1);
  EXPECT_EQ(grid.GetCellIndex(0, 2), -1);
  EXPECT_EQ(grid.GetCellAtIndex(6), nullptr);
  EXPECT_EQ(grid.GetCellAbove(grid.cells[4]), nullptr);
  EXPECT_EQ(IndicesOf(grid.GetCellGroup(0, 2, 2)), (std::vector{0, 3, 1, 4}));
  EXPECT_TRUE(grid.GetCellGroup(2, 2, 2).empty()) << "never a part of a block";
  EXPECT_EQ(grid.GetTopRightCellIndex(2, 2, 2), -1);
  EXPECT_FALSE(Grid::CellGroupIsEmpty({}) || grid.CellGroupIsStackable({}));
  EXPECT_TRUE(grid.GetCellsInRow(2).empty() && grid.GetCellsInColumn(3).empty() && grid.GetCellsInRow(-1).empty());
}

TEST_F(Grids, AnswerWhatIsInTheirLines) {
  Fill(a, {0, 1});
  Fill(b, {4});
  EXPECT_EQ(grid.GetObjectsInRow(0, true), (Grid::Objects{&a, &a, nullptr}));
  EXPECT_EQ(grid.GetObjectsInColumn(1, true), (Grid::Objects{&a, &b}));
  EXPECT_EQ(grid.GetAllObjectsInGrid(), (Grid::Objects{&a, &b}));
  EXPECT_EQ(grid.GetObjectsAbove(&grid.cells[1]), Grid::Objects{&b});
  EXPECT_TRUE(grid.ColumnIsFull(&grid.cells[1]) && !grid.RowIsFull(&grid.cells[1]));
  EXPECT_EQ(IndicesOf(grid.GetAvailableRowCells(&grid.cells[3])), (std::vector{3, 5}));
  EXPECT_EQ(grid.GetTopmostOccupiedRowIndex(), 1);
  EXPECT_TRUE(grid.CellGroupIsStackable(grid.GetCellGroup(3, 2, 1)));
  EXPECT_FALSE(grid.CellGroupIsStackable(grid.GetCellGroup(4, 2, 1))) << "there is nothing under its right half";
}

TEST_F(Grids, LieOnTheirContainerHoweverItIsTurned) {
  field.SetPosition({5, 1});
  field.SetRotation(90);
  Grid turned({4, 2, 4, 2}, &field);
  EXPECT_EQ(turned.CellPosition(turned.cells[0]), Vec2(5.5f, -0.5f));
  EXPECT_EQ(turned.CellPosition(turned.cells[3]), Vec2(5.5f, 2.5f));
  EXPECT_EQ(turned.GetRowPosition(1, true), turned.Origin() + Vec2(0, 1)) << "a row is told as if it lay straight";
  EXPECT_TRUE(turned.PointIsInsideCellGroup(turned.GetCellGroup(3, 1, 1), {5.3f, 2.7f}));
  EXPECT_FALSE(turned.PointIsInsideCellGroup(turned.GetCellGroup(3, 1, 1), {5.3f, 1.7f}));
  EXPECT_EQ(grid.GetNearestCell({-1, -1})->index, 0) << "of two as near the first";
  EXPECT_FALSE(grid.PointIsInsideCellGroup(grid.GetCellGroup(0, 1, 1), {-0.5f, -0.5f})) << "on its edge";
}

TEST_F(Grids, CanBePlannedOnACopy) {
  Fill(a, {0});
  Grid plan(grid);
  plan.cells[1].containedObjects->push_back(&b);
  EXPECT_FALSE(grid.cells[1].Occupied());
  plan.ClearCell(0);
  EXPECT_TRUE(grid.cells[0].Occupied());
  Grid other(grid);
  other.RemoveObjectFromCell({0}, a);
  EXPECT_FALSE(grid.cells[0].Occupied()) << "it has left both";
}

}  // namespace
