#include "engine/render/SpriteRenderer.h"
#include "tests/game/mechanics/grids/GridTray.h"

namespace {

using Snap = GridObject::SnapType;

struct GridPuzzles : GridTray<GridPuzzleBase> {};

TEST_F(GridPuzzles, LayTheirBlocksSideBySide) {
  Block("A", -1, {2, 1});
  Block("B", -1);
  Block("C", -1);
  Block("D", 8);
  grids.autoLayoutObjectsInGrid = true;
  Begin();
  EXPECT_EQ(Layout(), "AAB C__ __D");
  EXPECT_EQ(At("A"), Vec2(-0.5f, -1));
}

TEST_F(GridPuzzles, SnapInTheHandAndLetGoFurtherAway) {
  GridObject& block = Block("A", -1);
  Begin();
  Take("A");
  Carry({0.2f, 0});
  Frames(10);
  EXPECT_EQ(Layout(), "___ _A_ ___");
  EXPECT_EQ(At("A"), Vec2()) << "though the hand is beside it";
  Carry({0.5f, 0});
  EXPECT_EQ(Layout(), "___ ___ ___");
  EXPECT_EQ(At("A"), Vec2(0.5f, 0));
  Carry({0.1f, 0});
  Drop();
  EXPECT_TRUE(block.snapped);
  EXPECT_EQ(At("A"), Vec2());
}

TEST_F(GridPuzzles, TakeWhatIsLetGoOverFreeCells) {
  GridObject &big = Block("A", 0, {2, 2}), &small = Block("B", -1);
  for (GridObject* block : {&big, &small}) {
    block->snapEvent = Snap::Drop;
    block->cellDetectDistance = 0.6f;
  }
  Begin();
  EXPECT_EQ(Layout(), "AA_ AA_ ___");
  Put("B", {0.25f, 0});
  Frames(20);
  EXPECT_EQ(Layout(), "AA_ AA_ ___") << "they are taken";
  EXPECT_EQ(At("B"), Vec2(0.25f, 0)) << "and it lies on what is there";
  Put("B", {1.3f, 0.2f});
  EXPECT_EQ(Layout(), "AA_ AAB ___");
  EXPECT_EQ(At("B"), Vec2(1, 0));
  Put("A", {0.5f, 1.5f});
  EXPECT_EQ(Layout(), "___ __B ___") << "it would stick out above";
  Put("A", {-0.4f, 0.4f});
  EXPECT_EQ(Layout(), "___ AAB AA_");
  Take("A");
  EXPECT_EQ(Layout(), "___ __B ___") << "others may come while it is held";
}

TEST_F(GridPuzzles, MayKeepNothingThatLiesOnTheirBlocks) {
  grids.refusesTaken = true;
  Block("A", 4), Block("C", 3);
  GridObject& block = Block("B", -1);
  block.snapEvent = Snap::Drop;
  Begin();
  const Vec2 outside = At("B");
  Take("B");
  Carry({0, 0});
  Release();
  Frames(5);
  PressAt(PixelOf("B"));
  EXPECT_EQ(Held(), "B") << "as it goes back";
  Release();
  Frames(60);
  EXPECT_EQ(At("B"), outside);
}

TEST_F(GridPuzzles, MayFindRoomBesideWhatIsTaken) {
  grids.refusesTaken = true;
  Block("A", 4);
  GridObject& block = Block("B", -1);
  block.snapEvent = Snap::Drop;
  block.cellDetectDistance = 0.8f;
  Begin();
  Put("B", {0.3f, 0});
  EXPECT_EQ(Layout(), "___ _AB ___");
}

TEST_F(GridPuzzles, TakeByAreaWithoutADistance) {
  GridObject& block = Block("A", -1);
  block.snapEvent = Snap::Drop;
  block.cellDetectDistance = 0;
  Begin();
  Put("A", {0.45f, -0.45f});
  EXPECT_EQ(Layout(), "___ _A_ ___");
  Put("A", {1.6f, 0});
  EXPECT_EQ(Layout(), "___ ___ ___");
}

TEST_F(GridPuzzles, SendWhatFallsBesideToTheNearestFreeCells) {
  GridObject& block = Block("A", -1);
  block.snapEvent = Snap::Drop;
  block.snapToEmptyOnDrop = true;
  Block("B", 5);
  Begin();
  Put("A", {2.6f, 0});
  EXPECT_EQ(Layout(), "__A __B ___") << "of two as near the first";
  EXPECT_EQ(At("A"), Vec2(1, -1));
  grids.grid->isActive = false;
  Put("A", {2.5f, 0});
  EXPECT_EQ(At("A"), Vec2(2.5f, 0)) << "an inactive grid takes nothing";
  EXPECT_EQ(Layout(), "___ __B ___");
}

struct MakingWay : GridPuzzles, testing::WithParamInterface<Snap> {};

TEST_P(MakingWay, PushesOthersToFreeCells) {
  grids.gridObjectBehaviour = GridPuzzleBase::GridObjectBehaviour::SwapCells;
  for (int i = 0; i < 9; ++i) {
    GridObject& block = Block(std::string(1, "ABCDEFGHI"[i]).c_str(), i);
    block.snapEvent = GetParam();
    block.cellDetectDistance = 0.45f;
    block.object().Add<SpriteRenderer>();
  }
  Begin();
  Take("A");
  Carry({-1, 0});
  Frames(10);
  EXPECT_EQ(At("D"), Vec2(-1, -1));
  Carry({0, 0.1f});
  Carry({0, 0});
  Drop();
  EXPECT_EQ(Layout(), "DBC EAF GHI");
  Put("C", {4, 3});
  EXPECT_EQ(Layout(), "DBC EAF GHI") << "beside the grid only its own place is free";
}

TEST_P(MakingWay, GoesInAGlide) {
  grids.gridObjectBehaviour = GridPuzzleBase::GridObjectBehaviour::SwapCells;
  for (int i = 0; i < 9; ++i) {
    GridObject& block = Block(std::string(1, "ABCDEFGHI"[i]).c_str(), i);
    block.snapEvent = GetParam();
    block.cellDetectDistance = 0.45f;
    block.snapTime = 0.3f;
  }
  Begin();
  Take("A");
  EXPECT_LT(LongestStepOf("D", {-1, 0}), 0.3f);
  EXPECT_LT(Length(At("D") - Vec2(-1, -1)), 0.1f) << "while the other is held";
}

TEST_P(MakingWay, IsOnlyForWhatStaysThere) {
  grids.gridObjectBehaviour = GridPuzzleBase::GridObjectBehaviour::SwapOnDrop;
  for (int i = 0; i < 9; ++i) {
    GridObject& block = Block(std::string(1, "ABCDEFGHI"[i]).c_str(), i);
    block.snapEvent = GetParam();
    block.cellDetectDistance = 0.45f;
  }
  Begin();
  Take("A");
  for (Vec2 over : {Vec2{0, -1}, Vec2{0, 0}, Vec2{1, 0}}) {
    Carry(over);
    Frames(5);
  }
  EXPECT_EQ(At("B"), Vec2(0, -1)) << "it was only passed";
  EXPECT_EQ(At("F"), Vec2(-1, -1)) << "the hand is still over its place";
  Carry({1, 1});
  Drop();
  EXPECT_EQ(Layout(), "IBC DEF GHA");
  Put("A", {4, -3});
  EXPECT_EQ(Layout(), "IBC DEF GHA") << "beside the grid it goes back";
}

INSTANTIATE_TEST_SUITE_P(When, MakingWay, testing::Values(Snap::Hover, Snap::Drop));

TEST_F(GridPuzzles, KeepTheirBlocksInside) {
  grids.boundObjectsToGrid = true;
  Block("A", 4, {2, 1});
  Begin();
  Take("A");
  Carry({5, 5});
  EXPECT_NEAR(At("A").x, 0.5f, 0.06f);
  EXPECT_NEAR(At("A").y, 1, 0.06f);
}

TEST_F(GridPuzzles, CarryAlongWhatTheyHold) {
  grids.nestObjectsInGrid = true;
  Block("A", -1);
  Block("B", 0);
  Begin();
  const Vec2 first = At("B");
  Put("A", {1.1f, 0});
  EXPECT_EQ(At("A"), Vec2(1, 0));
  field.SetPosition({-1, 1});
  EXPECT_EQ(At("A"), Vec2(0, 1));
  EXPECT_EQ(At("B"), first + Vec2(-1, 1)) << "it began there";
  Thing("B").Get<GridObject>()->snapEvent = Snap::Drop;
  for (const char* name : {"A", "B"}) {
    Put(name, {4, 0});
    EXPECT_EQ(Thing(name).Parent(), tray) << name;
  }
}

TEST_F(GridPuzzles, TakeInWhatMovesByItself) {
  GridObject& block = Block("A", -1);
  Block("B", 8);
  for (bool isOn : {false, true}) {
    if (isOn) grids.doPassiveDetection = true;
    else Begin();
    block.object().SetPosition({-3, 0});
    block.MoveObjectToPosition({0, 0}, 0.3f, Ease::Linear);
    Frames(40);
    EXPECT_EQ(block.InsideCell(), isOn);
  }
  Put("A", {-6, -3});
  Put("A", {1, 1});
  Frames(20);
  EXPECT_EQ(Layout(), "___ ___ __B") << "it only slides back across the grid";
}

TEST_F(GridPuzzles, DrawTheirLowerRowsInFront) {
  grids.useSortingDirection = true;
  grids.sortGridDirection = GridPuzzleBase::SortDirection::BottomFrontTopBack;
  for (auto [name, cell] : {std::pair("A", 0), {"B", 4}, {"C", 8}}) Block(name, cell).object().Add<SpriteRenderer>();
  Begin();
  EXPECT_EQ(Thing("A").Get<SpriteRenderer>()->sortingOrder, 2);
  EXPECT_EQ(Thing("B").Get<SpriteRenderer>()->sortingOrder, 1);
  EXPECT_EQ(Thing("C").Get<SpriteRenderer>()->sortingOrder, 0);
}

TEST_F(GridPuzzles, KeepAGridThatTheyWereGiven) {
  grids.SetGrid({4, 1, 4, 1});
  Block("A", 3);
  Begin();
  EXPECT_EQ(Layout(), "___A");
  EXPECT_EQ(At("A"), Vec2(1.5f, 0));
}

TEST_F(GridPuzzles, ForgetBlocksThatAreGone) {
  Block("A", 0, {3, 1});
  Begin();
  DestroyNow(&Thing("A"));
  EXPECT_EQ(Layout(), "___ ___ ___");
}

TEST_F(GridPuzzles, LetPartnersShareCells) {
  GridObject &plate = Block("A", 4), &cup = Block("B", -1);
  Block("C", -1);
  cup.shareCells = true;
  cup.shareableWith = {&plate};
  Begin();
  Put("B", {0.1f, 0});
  EXPECT_TRUE(cup.InsideCell());
  Put("C", {0.1f, 0});
  EXPECT_EQ(grids.grid->cells[4].containedObjects->size(), 2);
}

TEST_F(GridPuzzles, HoldWhatFallsIn) {
  GridObject& block = Block("A", -1);
  Block("Z", 8);
  block.dropType = DragObjectBase::DropType::Fall;
  block.dropSpeed = 2;
  grids.doPassiveDetection = true;
  Begin();
  Put("A", {0, 3});
  Frames(240);
  ASSERT_TRUE(block.InsideCell());
  EXPECT_EQ(At("A"), block.GetPositionInCell(*block.occupiedCell));
}

}  // namespace
