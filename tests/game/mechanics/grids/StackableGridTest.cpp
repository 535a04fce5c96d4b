#include "game/mechanics/grids/StackableGrid.h"
#include "tests/game/mechanics/grids/GridTray.h"

namespace {

using Behaviour = StackableGrid::StackedObjectBehaviour;

// A, B and C on each other in the left column, D beside them.
struct StackedBlocks : GridTray<StackableGrid> {
  void Begin(Behaviour behaviour, GridObject::SnapType snapEvent = GridObject::SnapType::Hover) {
    for (auto [name, cell] : {std::pair("A", 0), {"B", 3}, {"C", 6}, {"D", 1}}) Block(name, cell).snapEvent = snapEvent;
    Block("Loose", -1);  // so that it isn't solved at once
    grids.stackedObjectBehaviour = behaviour;
    Tray::Begin();
    ASSERT_EQ(Layout(), "AD_ B__ C__");
  }
  bool CanTake(const char* name) { return Thing(name).Get<GridObject>()->TakesInput(); }
};

TEST_F(StackedBlocks, KeepWhatTheyStandOn) {
  Begin(Behaviour::DeactivateObjectsInStack);
  EXPECT_TRUE(!CanTake("A") && !CanTake("B") && CanTake("C") && CanTake("D"));
  Put("C", {1, 1});
  EXPECT_EQ(Layout(), "AD_ B__ ___") << "nothing is under it there";
  Put("C", {1, -1});
  EXPECT_EQ(Layout(), "ADC B__ ___");
  EXPECT_TRUE(!CanTake("A") && CanTake("B"));
}

TEST_F(StackedBlocks, FallDownTheirColumn) {
  Begin(Behaviour::DeactivateObjectsInStack);
  Thing("C").Get<GridObject>()->snapToEmptyOnDrop = true;
  Put("C", {1, 1});
  EXPECT_EQ(Layout(), "ADC B__ ___") << "though the top of its neighbours is as near";
  EXPECT_EQ(At("C"), Vec2(1, -1));
}

TEST_F(StackedBlocks, FallIntoAGap) {
  Begin(Behaviour::ColumnBlocksFall);
  Put("A", {1, -1});
  EXPECT_EQ(Layout(), "BDA C__ ___");
  EXPECT_EQ(At("C"), Vec2(-1, 0));
}

TEST_F(StackedBlocks, FallAsSoonAsTheHandHasWhatSnapsOnlyOnceItIsLetGo) {
  Begin(Behaviour::ColumnBlocksFall, GridObject::SnapType::Drop);
  Take("A");
  Wait(0.2f);
  EXPECT_EQ(Layout(), "BD_ C__ ___");
  EXPECT_EQ(At("C"), Vec2(-1, 0));
}

TEST_F(StackedBlocks, RideOnWhatIsCarried) {
  grids.doPassiveDetection = true;
  Begin(Behaviour::MoveColumnAsStack);
  Take("B");
  Carry({1, 1});
  EXPECT_NEAR(At("C").x, 1, 0.01f);
  EXPECT_NEAR(At("C").y, 1.9f, 0.01f);
  Carry({0, -1});
  EXPECT_EQ(Layout(), "AD_ ___ ___") << "only passing above D";
  Carry({1, -1});
  Drop();
  EXPECT_EQ(Layout(), "ADB __C ___");
  EXPECT_EQ(At("C"), Vec2(1, 0));
}

TEST_F(StackedBlocks, RideBackWhereTheirCarrierFindsNoCell) {
  Begin(Behaviour::MoveColumnAsStack);
  Put("B", {4, 2});
  EXPECT_EQ(Layout(), "AD_ B__ C__");
  EXPECT_EQ(At("C"), Vec2(-1, 1));
}

TEST_F(StackedBlocks, MakeRoomAbove) {
  Begin(Behaviour::InsertIntoColumn, GridObject::SnapType::Drop);
  Put("D", {-1, -1});
  EXPECT_EQ(Layout(), "D__ A__ B__");
  EXPECT_EQ(At("C"), Vec2(-1, 2)) << "above the grid";
  EXPECT_FALSE(Thing("C").Get<GridObject>()->InsideCell());
  Put("C", {0, -1});
  EXPECT_EQ(Layout(), "DC_ A__ B__");
}

TEST_F(StackedBlocks, LeaveNoGapUnderHighOnes) {
  grids.stackedObjectBehaviour = Behaviour::InsertIntoColumn;
  for (auto [name, cell] : {std::pair("A", 1), {"Loose", -1}}) Block(name, cell).snapEvent = GridObject::SnapType::Drop;
  Block("T", 0, {1, 2});
  Tray::Begin();
  Put("A", {-1, 0});
  EXPECT_EQ(Layout(), "A__ T__ T__") << "though it was let go over the upper half";
}

TEST_F(StackedBlocks, LeaveTheBlocksOfOthersAboveThem) {
  Block("Other", -1).object().SetLocalPosition({-1, 3, 0});
  grids.gridObjects.pop_back();
  Begin(Behaviour::ColumnBlocksFall);
  Put("C", {4, 2});
  EXPECT_EQ(At("Other"), Vec2(-1, 3));
}

using LooseBlocks = GridTray<StackableGrid>;

TEST_F(LooseBlocks, CarryNothingFarAbove) {
  Block("Z", 2);
  Block("P", -1).object().SetLocalPosition({5, -2, 0});
  Block("Q", -1).object().SetLocalPosition({5, 2, 0});
  grids.stackedObjectBehaviour = Behaviour::MoveColumnAsStack;
  Begin();
  Take("P");
  Carry({-4, -2});
  EXPECT_EQ(At("Q"), Vec2(5, 2));
}

TEST_F(LooseBlocks, StayWhereTheyAre) {
  Block("Z", 2);
  Block("P", -1).object().SetLocalPosition({5, -3, 0});
  Block("Q", -1).object().SetLocalPosition({5, -1, 0});
  grids.stackedObjectBehaviour = Behaviour::ColumnBlocksFall;
  Begin();
  Put("P", {6, -3});
  EXPECT_EQ(At("Q"), Vec2(5, -1));
  EXPECT_EQ(Layout(), "__Z ___ ___");
}

TEST_F(LooseBlocks, AwaitWhatIsHeld) {
  Block("A", 0);
  Block("B", -1);
  grids.stackedObjectBehaviour = Behaviour::MoveColumnAsStack;
  Begin();
  Take("B");
  Carry({0, -1});
  EXPECT_FALSE(grids.IsSolved);
  Drop();
  EXPECT_TRUE(grids.IsSolved);
}

TEST_F(LooseBlocks, RestOnWhatStillBearsThem) {
  Block("A", 0);
  Block("D", 1);
  Block("W", 3, {2, 1});
  Block("B", 6);
  Block("Loose", -1);
  grids.stackedObjectBehaviour = Behaviour::ColumnBlocksFall;
  Begin();
  Put("A", {1, -1});
  EXPECT_EQ(Layout(), "_DA WW_ B__");
  Put("D", {1, 0});
  EXPECT_EQ(Layout(), "WWA B_D ___");
  Put("D", {0, 0});
  Put("W", {5, 3});
  EXPECT_EQ(Layout(), "BDA ___ ___") << "all that stood on it";
}

}  // namespace
