#include "engine/physics/CircleCollider.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/Rigidbody.h"
#include "game/mechanics/falling/HangingToolsController.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

// Pegs in a wall above a floor. A tool is two units long, and has a notch at its upper end for each of its own pegs.
struct Pegboard : Tray {
  HangingToolsController& board = *tray->Add<HangingToolsController>();
  BoxCollider& floor = Box("Floor", {0, -5}, {30, 2}, "Surface", *tray);
  int solved = 0;
  OnEvent<GameEvent_ObjectControllerSolved> onSolved{[this](GameEventData&) { ++solved; }};

  Pegboard() {
    DestroyNow(puzzle);
    board.WallsAndFloor = {&floor};
    board.SetPlacedOnSolutionsCheck = true;
  }

  Collider& Peg(const char* name, Vec2 at) {
    SceneObject& peg = *NewObject(name, tray);
    peg.SetLocalPosition(Vec3(at));
    peg.SetLayer(LayerName("LocalCollision1"));
    auto& shape = *peg.Add<CircleCollider>();
    shape.SetRadius(0.05f);
    return shape;
  }

  HangingTool& Tool(const char* name, Vec2 at, std::vector<Ref<Collider>> pegs) {
    BoxCollider& shape = Box(name, at, {1, 2}, "Object", *tray);
    shape.SetOffset({0, -0.8f});
    SceneObject& object = shape.object();
    object.Add<Rigidbody>()->SetAngularDrag(2);
    auto& tool = *object.Add<HangingTool>();
    tool.FloorColliders = {&floor};
    tool.HookTargets = pegs;
    for (std::size_t i = 0; i < pegs.size(); ++i) {
      SceneObject& hook = *NewObject("Hook", &object);
      hook.SetLayer(LayerName("LocalCollision2"));
      hook.SetLocalPosition(pegs[i]->object().Position() - pegs[0]->object().Position());
      auto& notch = *hook.Add<PolygonCollider>();
      notch.SetPaths({{{-0.35f, -0.25f},
                       {-0.35f, 0.2f},
                       {0.35f, 0.2f},
                       {0.35f, -0.25f},
                       {0.1f, -0.05f},
                       {0.1f, 0.06f},
                       {-0.1f, 0.06f},
                       {-0.1f, -0.05f}}});
      tool.HookPoints.push_back(&notch);
    }
    tool.dropType = DragObject::DropType::Physics;
    tool.allowReplacement = true;
    tool.pickupTiltRandom = false;
    board.HangingObjects.push_back(&tool);
    return tool;
  }
  float Lean(const char* name) { return SignedAngle(Thing(name).Rotation()); }
};

TEST_F(Pegboard, IsInOrderAMomentAfterTheLastToolHasCaughtOnItsOwnPegs) {
  HangingTool& saw = Tool("Saw", {-5, -3}, {&Peg("Left", {-3, 1}), &Peg("Right", {-2.2f, 1})});
  HangingTool& awl = Tool("Awl", {5, -3}, {&Peg("Other", {3, 1})});
  Begin();
  Put("Awl", {3, 1.4f});
  Wait(1);
  EXPECT_TRUE(awl.Placed());
  EXPECT_FALSE(board.IsSolved);
  Put("Saw", {-3, 1.4f});
  Wait(0.2f);
  EXPECT_FALSE(board.IsSolved) << "not at once";
  Wait(1);
  EXPECT_TRUE(saw.Placed() && board.IsSolved);
  EXPECT_EQ(solved, 1);
  EXPECT_FALSE(awl.isDropping || saw.isDropping);

  Take("Saw");
  EXPECT_FALSE(board.IsSolved);
  Carry({-1, 3});
  Release();
  Wait(2);
  EXPECT_FALSE(saw.Placed()) << "it has fallen";
  Put("Saw", {3, 1.4f});
  Wait(1.5f);
  EXPECT_FALSE(saw.Placed()) << "a peg holds it, but not its own";
  EXPECT_GT(At("Saw").y, 0);
}

TEST_F(Pegboard, ALaterLookPlacesOnlyIfItMay) {
  HangingTool& tool = Tool("Tool", {-5, -3}, {&Peg("Peg", {0, 0})});
  Begin();
  Put("Tool", {0, 0.4f});
  Wait(1);
  for (bool may : {false, true}) {
    board.SetPlacedOnSolutionsCheck = may;
    tool.SetPlaced(false);  // as if it had still been off its peg
    board.UpdateSolvedCondition();
    Wait(0.3f);
    board.UpdateSolvedCondition();
    Wait(0.4f);
    EXPECT_FALSE(tool.Placed()) << "the second one begins the wait anew";
    Wait(0.2f);
    EXPECT_EQ(tool.Placed(), may);
    EXPECT_EQ(board.IsSolved, may);
  }
}

TEST_F(Pegboard, ALooseToolPassesWhatHangsAndLandsOnTheFloor) {
  HangingTool& hanging = Tool("Hanging", {2, -3}, {&Peg("Peg", {0, 0})});
  HangingTool& falling = Tool("Falling", {-5, -3}, {&Peg("Far", {7, 3})});
  Begin();
  Put("Hanging", {0, 0.4f});
  Wait(1);
  ASSERT_TRUE(hanging.Placed());
  const Vec2 place = At("Hanging");
  Put("Falling", {0.6f, 3});
  Wait(2);
  EXPECT_TRUE(falling.IsTouchingFloor());
  EXPECT_EQ(falling.ActiveCollisions, HangingTool::Floor);
  EXPECT_LT(Length(At("Hanging") - place), 0.02f);
}

TEST_F(Pegboard, WhatLandsUprightTipsOver) {
  struct Case {
    const char* tool;
    float angle;
    bool tipsOver;
  };
  const Case cases[] = {{"Upright", 0, true}, {"Leaning", 3.5f, true}, {"Tilted", 7, false}};
  float x = -6;
  for (const Case& c : cases) {
    x += 3;
    HangingTool& tool = Tool(c.tool, {x, 0}, {&Peg("Far", {x, 8})});
    tool.pickupAngles = {c.angle};
    tool.FloorImpactTiltForce = 600;
  }
  Begin();
  for (const Case& c : cases) {
    Take(c.tool);
    Wait(0.5f);
    Release();
    Wait(2);
    EXPECT_EQ(std::abs(Lean(c.tool)) > 45, c.tipsOver) << c.tool << " leans by " << Lean(c.tool);
  }
}

TEST_F(Pegboard, AHeldToolTouchesNothing) {
  HangingTool& tool = Tool("Tool", {0, -3}, {&Peg("Peg", {0, 0})});
  Begin();
  Take("Tool");
  Carry({0, 0});
  Carry({0, -4.5f});
  Wait(0.3f);
  EXPECT_EQ(tool.ActiveCollisions, HangingTool::None);
  EXPECT_NEAR(At("Tool").y, -4.5f, 0.05f);
  EXPECT_FALSE(tool.Placed());
}

}  // namespace
