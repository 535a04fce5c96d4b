#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/storage/DrawerExpandable.h"
#include "game/mechanics/storage/DrawerExpandableController.h"
#include "tests/game/mechanics/storage/Chest.h"

namespace {

// A box 5 wide whose tray slides out of it to the right, by up to 4.
struct SlidingBox : Chest {
  static constexpr float kEdge = -1;  // where the box opens
  SceneObject &near = Mark({kEdge, 0}), &far = Mark({-6, 0});
  DrawerExpandable& drawer = *Box("Drawer", {-3.5f, 0}, {0.4f, 2}, "Object", chest).object().Add<DrawerExpandable>();
  DragObject &match = Piece("Match", {6, 3}), &candle = Piece("Candle", {6, -3});
  Ref<DrawerExpandableController> controller;

  SlidingBox() {
    BoxCollider& handle = *drawer.object().Get<BoxCollider>();
    handle.SetOffset({2.7f, 0});
    drawer.FullyClosedPosition = &Mark({-3.5f, 0});
    drawer.FullyOpenPosition = &Mark({0.5f, 0});
    drawer.lockAxis = DragAxis::X;
    drawer.allowOffscreen = true;
    drawer.pickupGrowScale = drawer.pickupTiltSpeed = 0;
    drawer.FloorCollider = &Slot("Floor", {2.5f, 0}, drawer.object());
    drawer.AnchoredWallCollider = &Slot("End", {2.5f, 0}, drawer.object());
    drawer.AdjustingWallColliders = {&Slot("Upper Side", {2.5f, 1}, drawer.object()),
                                     &Slot("Lower Side", {2.5f, -1}, drawer.object())};
    drawer.MaskCollider = &Box("Box", {-3.5f, 0}, {5, 2}, "Ignore Raycast", chest);
    drawer.MaskCollider->object().Add<SpriteRenderer>()->sortingOrder = 5;
    drawer.object().Add<SpriteRenderer>()->sprite = GetAsset<Sprite>("tray");  // wide enough
    drawer.ClosestBoxEdgePoint = &near;
    drawer.FarthestBoxEdgePoint = &far;
    drawer.MinimimumLostSpaceOnObstruction = 0.8f;
    drawer.MinimimumOpeningThresholdForTargets = 2;
    candle.object().Get<BoxCollider>()->SetSize({3, 0.5f});
    controller = &Control<DrawerExpandableController>(DrawerController::DrawerActionType::Manual);
    controller->Drawers = {&drawer};
    Begin();
  }

  SceneObject& Mark(Vec2 at) {
    SceneObject& mark = *NewObject("Mark", &chest);
    mark.SetLocalPosition(Vec3(at));
    return mark;
  }
  void PullTo(float x) {  // the tray's place
    PressAt(OnScreen(At("Drawer") + Vec2{2.7f, -0.8f}));
    ASSERT_EQ(Held(), "Drawer");
    Carry({x + 2.7f, -0.8f});
    Drop();
  }
};

TEST_F(SlidingBox, OnlyWhatIsOutCanBeFilled) {
  EXPECT_FALSE(drawer.FloorCollider->IsEnabled());
  PullTo(-1.5f);
  EXPECT_NEAR(drawer.CurrentOpeningSize(), 2, 0.02f);
  EXPECT_NEAR(drawer.FloorCollider->WorldBounds().Min().x, kEdge, 0.02f);
  EXPECT_NEAR(drawer.FloorCollider->WorldBounds().Max().x, 1, 0.02f);
  Put("Match", {-2, 0});
  EXPECT_FALSE(drawer.ContainsObject(&match)) << "that is on the box";
  Put("Match", {0, 0});
  EXPECT_TRUE(drawer.ContainsObject(&match));
  PullTo(-3.5f);
  EXPECT_TRUE(drawer.Closed());
  EXPECT_NEAR(At("Match").x, -2, 0.02f);
  EXPECT_FALSE(match.Selectable());
  hand.MoveMouse(PixelOf("Match"));
  Frames(2);
  EXPECT_FALSE(match.Interactable()) << "the box covers it";
}

TEST_F(SlidingBox, WhatSticksOutKeepsItFromClosing) {
  PullTo(-1.5f);
  Put("Candle", {0, 0});
  PullTo(-3.5f);
  EXPECT_NEAR(At("Drawer").x, -3.5f + drawer.MinimimumLostSpaceOnObstruction, 0.02f);
  EXPECT_TRUE(drawer.Open());
  PullTo(0.5f);
  Put("Candle", {1, 0});  // now it is far enough out
  PullTo(-3.5f);
  EXPECT_NEAR(At("Drawer").x, -3.5f, 0.02f);
  EXPECT_TRUE(drawer.Closed());
}

TEST_F(SlidingBox, ObstaclesKeepItOpen) {
  drawer.Obstacles = {&match};
  PullTo(-1.5f);
  Put("Match", {0, 0});
  EXPECT_TRUE(drawer.ContainsObject(&match));
  PullTo(-3.5f);
  EXPECT_TRUE(drawer.Open());
  EXPECT_NEAR(At("Drawer").x, -3.5f + drawer.MinimimumLostSpaceOnObstruction, 0.02f);
  PullTo(0.5f);
  Put("Match", {6, 3});
  PullTo(-3.5f);
  EXPECT_NEAR(At("Drawer").x, -3.5f, 0.02f);
}

TEST_F(SlidingBox, WhatLeavesTheBoxIsLoose) {
  drawer.boxRenderer = drawer.object().Get<SpriteRenderer>();
  controller->LooseObjectsContainer = &Mark({0, 0});
  PullTo(0.5f);
  Put("Match", {0.5f, 0});
  EXPECT_TRUE(drawer.ContainsObject(&match));
  match.object().SetPosition({0.5f, -4.5f, match.object().Position().z});
  Frames(5);
  EXPECT_FALSE(drawer.ContainsObject(&match));
  EXPECT_FALSE(match.object().IsIn(drawer.object()));
}

TEST_F(SlidingBox, AThingLiesInOneDrawerOnly) {
  auto& other = *Box("Other", {0, -3.0f}, {0.4f, 0.4f}, "Object", chest).object().Add<Drawer>();
  other.FloorCollider = &Slot("Floor", {0, 0.8f}, other.object());
  static_cast<BoxCollider&>(*other.FloorCollider).SetSize({6, 1.6f});
  other.StartState = Drawer::DrawerState::Open;
  other.lockAxis = DragAxis::Fixed;
  other.object().Add<SpriteRenderer>()->sprite = GetAsset<Sprite>("tray");
  controller->Drawers.push_back(&other);
  Frames(3);
  other.OpenDrawer();
  PullTo(0.5f);
  Put("Match", {0.5f, -0.6f});
  EXPECT_TRUE(drawer.ContainsObject(&match));
  for (float y = -0.6f; y > -4; y -= 0.05f) {
    match.object().SetPosition({0.5f, y, match.object().Position().z});
    Frames(1);
  }
  Frames(5);
  EXPECT_FALSE(drawer.ContainsObject(&match) && other.ContainsObject(&match)) << "in both";
}

}  // namespace
