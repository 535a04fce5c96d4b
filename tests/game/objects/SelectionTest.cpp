#include "game/flow/SaveSystem.h"
#include "game/objects/DynamicSelectionPoint.h"
#include "game/objects/IObjectRows.h"
#include "game/objects/NestingDrawersSelectionGroup.h"
#include "tests/game/input/Table.h"

namespace {

struct Selection : Table {
  Selection() : Table("objects") {
    hand.PressKey("Up");  // the keys are taken up
    Frames(2);
    hand.ReleaseKey("Up");
  }

  LevelObject& Item(const char* name) { return *Thing(name).Get<LevelObject>(); }
  void PutHandOn(const char* name) {
    Frames(70);  // the last jump is over
    cursor().UpdateCursorScreenPosition(PixelOf(name));
    Frames();
  }
  std::string UnderHand() {
    for (LevelObject* thing : Level()->allLevelObjects())
      if (cursor().CursorIsHoveringLevelObject(*thing)) return thing->object().name;
    return "nothing";
  }
  std::string Tap(const char* key) {
    hand.PressKey(key);
    Frames(2);
    hand.ReleaseKey(key);
    Frames(70);
    return UnderHand();
  }
  std::string PushStick(float x, float y) {
    hand.Push("rightx", x), hand.Push("righty", -y);
    Frames(2);
    hand.Push("rightx", 0), hand.Push("righty", 0);
    Frames(70);
    return UnderHand();
  }
};

TEST_F(Selection, NeighbourButtonsStepThroughARowAndOnToTheOneBeside) {
  PutHandOn("Short");
  EXPECT_EQ(Tap("Q"), "Short") << "no row takes over at this end";
  for (const char* next : {"Middle", "Tall", "Large", "Small", "Large"}) EXPECT_EQ(Tap("E"), next);
  EXPECT_EQ(Tap("Q"), "Small");
  Item("Large").SetPlaced(true);
  EXPECT_EQ(Tap("E"), "Small") << "what is placed is left out";
  PutHandOn("Short");
  Thing("Pencils").Get<SelectionGroup>()->ConnectedGroups[0].condition =
      SelectionGroup::GroupChangeCondition::LeftEdgeSelection;
  EXPECT_EQ(Tap("Q"), "Small");
}

TEST_F(Selection, AThingCanBeTakenBesideItsMiddle) {
  for (const char* name : {"Short", "Middle", "Cup"}) {
    SceneObject& handle = *NewObject("Handle", &Thing(name));
    handle.SetLocalPosition({0.6f, 0});
    Item(name).selectionPoint = &handle;
  }
  auto isAtHandleOf = [&](const char* name) {
    return Length(cursor().cursorWorldPos - Item(name).SelectionPoint()) < 0.01f;
  };
  PutHandOn("Short");
  Tap("E");
  EXPECT_TRUE(isAtHandleOf("Middle"));
  EXPECT_EQ(Tap("E"), "Tall");
  Tap("Q");
  Tap("Q");
  EXPECT_TRUE(isAtHandleOf("Short"));

  cursor().UpdateCursorScreenPosition(OnScreen(Item("Cup").SelectionPoint() - Vec2{0.005f, 0}));
  EXPECT_EQ(Tap("D"), "Ahead");
}

TEST_F(Selection, InAColumnUpIsUpAndDownIsDown) {
  Thing("Pencils").Get<SelectionGroup>()->selectionType = SelectionGroup::SelectionType::TopToBottom;
  Thing("Short").SetPosition({-7, 0});
  Thing("Middle").SetPosition({-7, -1.5f});
  Thing("Tall").SetPosition({-7, -3});
  PutHandOn("Middle");
  EXPECT_EQ(Tap("W"), "Short");
  EXPECT_EQ(Tap("S"), "Middle");
  EXPECT_EQ(Tap("S"), "Tall");
  EXPECT_EQ(Tap("E"), "Middle");
}

TEST_F(Selection, TheStickFindsWhatLiesBestInItsDirection) {
  hand.PlugIn();
  PutHandOn("Cup");
  EXPECT_EQ(PushStick(1, 0), "Aside") << "a little off, but nearer";
  PutHandOn("Cup");
  Thing("Aside").SetPosition({5, 2});
  EXPECT_EQ(PushStick(1, 0), "Ahead");
  PutHandOn("Cup");
  Thing("Ahead").SetPosition({3, -4});
  Thing("Aside").SetPosition({3, 4});
  EXPECT_EQ(PushStick(1, 0), "Cup") << "nothing there";
  EXPECT_EQ(PushStick(0, 1), "Above");
  PutHandOn("Short");
  EXPECT_EQ(PushStick(0.2f, 1), "Small") << "it leaves a row";
  PutHandOn("Short");
  Thing("Pencils").Get<SelectionGroup>()->iterateOnly = true;
  EXPECT_EQ(PushStick(0.2f, 1), "Middle") << "unless that holds on to it";
}

TEST_F(Selection, KeysFindItTooAndNeighbourButtonsPassNothingOver) {
  struct Case {
    const char *from, *key, *to;
  };
  for (auto [from, key, to] : {Case{"Cup", "D", "Aside"},
                               {"Cup", "W", "Above"},
                               {"Cup", "E", "Above"},
                               {"Short", "W", "Small"},
                               {"Short", "S", "Short"}}) {
    PutHandOn(from);
    EXPECT_EQ(Tap(key), to) << key << " from " << from;
  }
  for (const char* name : {"Cup", "Ahead", "Aside", "Above"}) Thing(name).Get<DragObject>()->stackAxis = DragAxis::Y;
  Thing("Above").SetPosition({3, 2});
  for (const char* key : {"D", "E"}) {
    PutHandOn("Cup");
    EXPECT_EQ(Tap(key), "Aside") << "right is up in a pile";
  }
}

TEST_F(Selection, ThePlayerCanDoWithoutIt) {
  PutHandOn("Short");
  SaveSystem::data->playerPrefs.quickSelect = false;
  EXPECT_EQ(Tap("E"), "Short") << "it is switched off";
  SaveSystem::data->playerPrefs.quickSelect = true;

  hand.PressKey("Space");
  Frames();
  ASSERT_EQ(Held(), "Short");
  EXPECT_EQ(Tap("E"), "Short") << "the hand is full";
  hand.ReleaseKey("Space");
  Frames(70);

  hand.PressKey("Q"), hand.PressKey("E");
  Frames(2);
  hand.ReleaseKey("Q");
  Frames();
  hand.ReleaseKey("E");
  Frames(70);
  EXPECT_EQ(UnderHand(), "Short") << "both buttons together slow the hand";
  EXPECT_EQ(Tap("E"), "Middle");
}

TEST_F(Selection, AHandThatStopsJustShortOfAThingIsHelpedOntoIt) {
  struct Case {
    float edge;  // how far ahead
    float helped;
    bool isWanted = true;
  };
  for (auto [edge, helped, isWanted] : {Case{1, 1.1f}, Case{1.6f, 0}, Case{1, 0, false}}) {
    SaveSystem::data->playerPrefs.cursorAssist = isWanted;
    cursor().UpdateCursorScreenPosition(OnScreen({3, -4}));
    hand.PressKey("Right");
    Frames(2);
    hand.ReleaseKey("Right");
    Vec2 from = cursor().cursorWorldPos;
    Thing("Cup").SetPosition(from + Vec2{edge + 0.25f, 0});
    Frames(70);
    EXPECT_NEAR(cursor().cursorWorldPos.x - from.x, helped, 0.01f) << edge;
  }
}

class TwoRows : public Component, public IObjectRows {
 public:
  std::vector<LevelObject*> rows[2];
  int RowCount() const override { return 2; }
  std::vector<LevelObject*> ObjectsInRow(int row) const override { return rows[row]; }
};
REGISTER_COMPONENT(TwoRows)

TEST_F(Selection, AGridIsReadFromItsTopRowDown) {
  auto& blocks = *NewObject("Blocks")->Add<TwoRows>();
  LevelObject &wide = Item("Short"), &low = Item("Middle"), &high = Item("Tall");
  blocks.rows[0] = {&low, &wide, &wide};
  blocks.rows[1] = {&high};
  auto& group = *Thing("Pencils").Get<SelectionGroup>();
  group.selectionType = SelectionGroup::SelectionType::Grid;
  group.selectionGrid = &blocks;
  group.allowSelectionWrap = true;
  PutHandOn("Tall");
  for (const char* next : {"Middle", "Short", "Tall"}) EXPECT_EQ(Tap("E"), next);
}

TEST_F(Selection, WhatAnOpenDrawerCoversIsLeftOut) {
  auto& drawers = *NewObject("Drawers")->Add<NestingDrawersSelectionGroup>();
  LevelObject &drawer = Item("Short"), &spoon = Item("Middle"), &fork = Item("Tall");
  drawers.SetGroupObjects({&drawer, &spoon, &fork});
  drawers.nestingDrawerObjects = {&drawer};
  EXPECT_EQ(drawers.FilterSelectableGroupObjects().size(), 3u);
  drawer.object().SetPosition(spoon.object().Position() - Vec3{0, 0, 1});
  EXPECT_EQ(drawers.FilterSelectableGroupObjects(), (std::vector{&drawer, &fork}));
  drawer.object().SetPosition(spoon.object().Position() + Vec3{0, 0, 1});
  EXPECT_EQ(drawers.FilterSelectableGroupObjects().size(), 3u) << "it slid in below";
}

TEST_F(Selection, ALongThingIsTakenByItsNearEnd) {
  LevelObject& ruler = Item("Cup");
  SceneObject& end = *NewObject("End", &ruler.object());
  end.Add<DynamicSelectionPoint>();
  Vec2 start = end.Position().xy();
  cursor().UpdateCursorScreenPosition(OnScreen({8, 0}));
  Frames();
  EXPECT_EQ(end.Position().xy(), (ruler.object().Position().xy() + Vec2{0.25f, 0}));
  cursor().UpdateCursorScreenPosition(PixelOf("Cup"));
  Frames();
  EXPECT_NE(end.Position().xy(), start) << "it rests while the hand is on the thing";
  ruler.allowSelectFromWithin = true;
  Frames();
  EXPECT_EQ(end.Position().xy(), start);
  ruler.SetPlaced(true);
  cursor().UpdateCursorScreenPosition(OnScreen({8, 0}));
  Frames();
  EXPECT_EQ(end.Position().xy(), start);
}

}  // namespace
