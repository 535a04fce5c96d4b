// How a piece finds its place, keeps it and loses it.
#include <random>

#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/bodies/RelativeRigidbody.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectRelative.h"
#include "game/objects/ITargetDelegate.h"
#include "tests/game/objects/Tray.h"

namespace {

struct Snapping : Tray {
  SceneObject& slots = Group("Slots");
  Collider &left = Slot("Left", {-2, 2}, slots), &right = Slot("Right", {2, 2}, slots);
  DragObject& piece = Piece("Piece", {0, -3}, {&left, &right});
};

TEST_F(Snapping, HappensWhenItShould) {
  using When = DragObject::SnapType;
  struct Case {
    When when;
    bool held, letGo;  // it lies on the slot then
  };
  for (const Case& c : {Case{When::None, false, false},
                        {When::Hover, true, true},
                        {When::Drop, false, true},
                        {When::Placed, false, true}}) {
    Clear();
    Collider& slot = Slot("Slot", {-2, 2}, Group("Slots"));
    Piece("Piece", {0, -3}, {&slot}).snapEvent = c.when;
    Begin();
    Take("Piece");
    Carry({-1.7f, 2.2f});
    Frames(12);
    EXPECT_EQ(At("Piece") == At("Slot"), c.held);
    Drop();
    EXPECT_EQ(At("Piece") == At("Slot"), c.letGo);
    Put("Piece", At("Piece") + Vec2{0.2f, 0});
    EXPECT_EQ(At("Piece") == At("Slot"), c.letGo) << "again";
  }
}

TEST_F(Snapping, TakesThePlaceOfADrop) {
  using Drop = DragObject::DropType;
  for (Drop drop : {Drop::Fall, Drop::Float, Drop::Bounce, Drop::Physics})
    for (bool snaps : {true, false}) {
      if (!snaps && drop != Drop::Physics) continue;
      Clear();
      Collider& slot = Slot("Slot", {-2, 2}, Group("Slots"));
      DragObject& dropping = Piece("Piece", {0, -3}, {&slot});
      dropping.dropType = drop;
      dropping.snapOnTarget = snaps;
      dropping.constrainAllInTarget = !snaps;  // then it hangs where it is let go
      if (drop == Drop::Physics) dropping.object().Add<Rigidbody>()->SetGravityScale(0);
      Begin();
      for (const char* how : {"let go there", "clicked there"}) {
        Put("Piece", At("Slot"));
        Frames(60);
        EXPECT_EQ(At("Piece"), At("Slot")) << how;
        EXPECT_FALSE(dropping.isDropping) << how;
      }
    }
}

TEST_F(Snapping, AHoveringPieceStaysUntilTheHandLeaves) {
  piece.snapEvent = DragObject::SnapType::Hover;
  piece.liftAmount = 0.3f;
  piece.placeInHand = false;
  left.SetOffset({1, 0});  // both reach to where the other begins
  right.SetOffset({-1, 0});
  Begin();
  Take("Piece");
  Carry({-1, 2});
  Frames(12);
  EXPECT_EQ(At("Piece"), At("Left"));
  Carry({1, 2});
  Frames(12);
  EXPECT_EQ(At("Piece"), At("Right"));
  Carry({1, -1});
  Frames();
  EXPECT_NEAR(At("Piece").y, -0.7f, 1e-4f) << "lifted once";
  EXPECT_FALSE(piece.snapped);
  EXPECT_FALSE(piece.InsideTarget());
}

TEST_F(Snapping, OnlyAHoveringPieceStaysOnTheNextPlaceThatTheHandPasses) {
  piece.snapEvent = DragObject::SnapType::Placed;
  piece.targetDetectionType = DragObject::TargetDetectionType::Area;
  piece.targetDetectionArea = &Box("Reach", {0, 0}, {6, 3}, "Ignore Raycast", piece.object());
  Begin();
  Put("Piece", At("Right"));
  Frames(12);
  ASSERT_EQ(At("Piece"), At("Right"));
  Take("Piece");
  for (float x : {1.0f, -1.0f, -3.0f}) {
    Carry({x, 2});
    Frames(12);
    EXPECT_EQ(At("Piece").x, x);
  }
}

TEST_F(Snapping, AHoveringPieceIsBackInTheHandWhenItsTargetHasGone) {
  piece.snapEvent = DragObject::SnapType::Hover;
  Begin();
  Take("Piece");
  Carry(At("Left"));
  Frames(12);
  ASSERT_TRUE(piece.snapped);
  DestroyNow(&left.object());
  Carry({1, -1});
  EXPECT_EQ(At("Piece"), (Vec2{1, -1}));
  EXPECT_FALSE(piece.snapped);
}

TEST_F(Snapping, FollowsATargetAndTheLevel) {
  for (bool tracks : {false, true}) {
    Clear();
    Collider& slot = Slot("Slot", {-2, 2}, Group("Slots"));
    DragObject& tracking = Piece("Piece", {0, -3}, {&slot});
    tracking.trackActiveTarget = tracks;
    tracking.snapSpeed = 0.4f;
    Begin();
    Take("Piece");
    Carry({-2, 2});
    Release();
    Frames(6);
    slot.object().SetPosition({-4, 3});
    Frames(30);
    EXPECT_EQ(At("Piece"), tracks ? Vec2(-4, 3) : Vec2(-2, 2));
  }
  tray->SetLocalPosition({});
  Put("Piece", {3, -3});
  Take("Piece");
  Carry(At("Slot"));
  Release();
  tray->SetLocalPosition({1, 1});  // the level slides
  Frames(40);
  EXPECT_EQ(At("Piece"), At("Slot"));
}

TEST_F(Snapping, MeetsTheTargetWithItsSelectionPoint) {
  SceneObject& tip = *NewObject("Tip", &piece.object());
  tip.SetLocalPosition({0, 0.4f});
  piece.selectionPoint = &tip;
  piece.snapObjectToSelectionPoint = piece.inheritTargetOrientation = true;
  left.object().SetRotation(-90);
  Begin();
  Put("Piece", At("Left"));
  EXPECT_EQ(At("Tip"), At("Left"));
  EXPECT_NEAR(piece.object().Rotation(), 270, 0.01f);
}

TEST_F(Tray, WhateverTheHandDoesThePiecesEndInSlots) {
  std::minstd_rand random;
  auto any = [&](int count) { return static_cast<int>(random() % count); };
  for (int round = 0; round < 60; ++round) {
    Clear();
    SceneObject &upper = Group("Upper"), &lower = Group("Lower");
    std::vector<Collider*> slots;
    for (int i = 0; i < 6; ++i) slots.push_back(&Slot("Slot", {i * 1.2f - 3, i % 2 * 0.3f}, i < 3 ? upper : lower));
    std::vector<DragObject*> pieces;
    for (float x : {-3, -1, 1, 3}) {
      DragObject& piece = Piece("Piece", {x, -3}, {slots[any(6)], slots[any(6)], slots[any(6)]});
      piece.snapEvent = static_cast<DragObject::SnapType>(1 + round % 3);
      piece.nestInsideTarget = round % 2;
      piece.snapSpeed = 0.2f;
      pieces.push_back(&piece);
    }
    Begin();
    auto placeOf = [](auto* thing) { return thing->object().Position().xy(); };
    for (int i = 0; i < 25; ++i) {  // often before the last has come to rest
      hand.MoveMouse(OnScreen(placeOf(pieces[any(4)])));
      hand.PressMouse();
      Frames(1 + any(4));
      Vec2 aside{any(9) * 0.1f - 0.4f, any(9) * 0.1f - 0.4f};
      hand.MoveMouse(OnScreen(any(3) ? placeOf(slots[any(6)]) + aside : Vec2{any(12) - 6.0f, -3}));
      Frames(1 + any(4));
      hand.ReleaseMouse();
      Frames(1 + any(20));
    }
    Frames(30);
    for (DragObject* piece : pieces) {
      auto isFree = [&](Collider* slot) { return puzzle->GetObjectsInTarget(*slot).empty(); };
      auto liesOn = [&](Collider* slot) { return slot->Contains(placeOf(piece)) && isFree(slot); };
      const Collider* slot = piece->ActiveTarget();
      EXPECT_EQ(piece->Placed(), slot != nullptr) << round;
      if (slot) EXPECT_EQ(placeOf(piece), placeOf(slot)) << round;
      else EXPECT_TRUE(std::none_of(piece->targets.begin(), piece->targets.end(), liesOn)) << round;
      for (Collider* taken : piece->activeTargets) EXPECT_EQ(puzzle->GetObjectsInTarget(*taken).size(), 1u) << round;
    }
  }
}

// ---- Placed

TEST_F(Snapping, APlacedPieceIsSettled) {
  piece.allowReplacement = false;
  piece.noCollideOnPlaced = piece.constrainAllOnPlaced = true;
  piece.object().Add<SpriteRenderer>()->sortingOrder = 7;
  auto& body = *piece.object().Add<Rigidbody>();
  body.SetGravityScale(0);
  Begin();
  Put("Piece", At("Left"));
  EXPECT_TRUE(piece.Placed());
  EXPECT_FALSE(piece.TakesInput());
  EXPECT_FALSE(body.IsSimulated());
  EXPECT_EQ(piece.object().Layer(), LayerName("NoCollideOnPlaced"));
  EXPECT_EQ(piece.renderer->sortingOrder, 0);
  PressAt(PixelOf("Piece"));
  EXPECT_EQ(Held(), "nothing");
}

TEST_F(Snapping, WhatWasPlacedLastLiesOnTop) {
  DragObject& second = Piece("Second", {3, -3}, {&Slot("Near", {-1.6f, 2}, slots)});
  for (DragObject* each : {&piece, &second}) each->object().Add<SpriteRenderer>();
  Begin();
  Put("Second", At("Near"));
  Put("Piece", At("Left"));
  PressAt(OnScreen({-1.8f, 2}));
  EXPECT_EQ(Held(), "Piece");
}

TEST_F(Snapping, WhatRestsOnAnotherFallsWithIt) {
  DragObject& upper = Piece("Upper", {3, -3}, {&right});
  upper.dependencies = {&piece};
  upper.dependenciesPlacedFirst = true;
  Begin();
  Put("Upper", At("Right"));
  EXPECT_FALSE(upper.Placed());
  Put("Piece", At("Left"));
  EXPECT_TRUE(upper.Placed()) << "now that the lower one is";
  Put("Piece", {0, -3});
  EXPECT_FALSE(upper.Placed());
}

TEST_F(Snapping, WhatHasFallenCanBeTakenAgain) {
  DragObject& upper = Piece("Upper", {3, -3}, {&right});
  upper.dependencies = {&piece};
  upper.dependenciesPlacedFirst = true;
  upper.allowReplacement = false;
  upper.dropType = DragObject::DropType::Physics;
  upper.object().Add<Rigidbody>();
  puzzle->doPassiveDetection = true;
  Box("Floor", {0, -4.5f}, {20, 1}, "Surface", *tray);
  Begin();
  Put("Piece", At("Left"));
  Put("Upper", At("Right"));
  Frames(60);
  EXPECT_TRUE(upper.Placed());
  EXPECT_EQ(At("Upper"), At("Right"));
  Put("Piece", {0, -3});
  Frames(120);
  EXPECT_FALSE(upper.Placed());
  EXPECT_NEAR(At("Upper").y, -3.6f, 0.05f) << "it lies on the floor";
  Put("Piece", At("Left"));
  Put("Upper", At("Right"));
  EXPECT_TRUE(upper.Placed());
}

TEST_F(Snapping, WhatHasFallenMeetsTheFloorWhateverItsPlaceHadTakenFromIt) {
  using Type = DragObject::DropType;
  struct Case {
    const char* name;
    Type dropType;
    bool noCollide, constrain, cancel;
  };
  for (const Case& c : {Case{"passes others there", Type::Physics, true, false, false},
                        Case{"is frozen there", Type::Physics, false, true, false},
                        Case{"has no body", Type::Bounce, true, false, true}}) {
    SCOPED_TRACE(c.name);
    Clear();
    SceneObject& slots = Group("Slots");
    DragObject& lower = Piece("Lower", {-3, -3}, {&Slot("Left", {-1.8f, 2}, slots)});
    DragObject& upper = Piece("Upper", {3, -3}, {&Slot("Right", {2.2f, 2}, slots)});
    upper.dependencies = {&lower};
    upper.dependenciesPlacedFirst = true;
    upper.allowReplacement = false;
    upper.dropType = c.dropType;
    upper.noCollideOnPlaced = c.noCollide;
    upper.constrainAllOnPlaced = c.constrain;
    upper.cancelDropOnPlaced = c.cancel;
    if (c.dropType == Type::Physics) upper.object().Add<Rigidbody>();
    puzzle->doPassiveDetection = true;
    Box("Floor", {0, -4.5f}, {20, 1}, "Surface", *tray);
    Begin();
    Put("Lower", At("Left"));
    Put("Upper", At("Right"));
    Frames(60);
    ASSERT_TRUE(upper.Placed());
    EXPECT_FALSE(upper.Interactable()) << "placed for good";
    Put("Lower", {0, -3});
    Frames(120);
    EXPECT_FALSE(upper.Placed());
    EXPECT_NEAR(At("Upper").y, -3.6f, 0.05f);
    Take("Upper");
    Drop();
  }
}

TEST_F(Snapping, ItGoesAlongWithATargetThatItNestsIn) {
  piece.nestInsideTarget = true;
  piece.nestableTargets = {&left};
  piece.object().Add<Rigidbody>()->SetGravityScale(0);
  Begin();
  Put("Piece", At("Right"));
  EXPECT_EQ(piece.object().Parent(), tray);
  Put("Piece", At("Left"));
  EXPECT_EQ(piece.object().Parent(), &left.object());
  EXPECT_EQ(At("Piece"), At("Left"));
  left.object().SetPosition({-4, 3});
  Frames(3);
  EXPECT_NEAR(Length(At("Piece") - Vec2(-4, 3)), 0, 0.01f);
  Put("Piece", {0, -3});
  EXPECT_EQ(piece.object().Parent(), tray);
  EXPECT_FALSE(piece.object().Get<RelativeRigidbody>());
}

TEST_F(Snapping, ItStaysWhereItIsWhenItNestsElsewhere) {
  piece.object().Add<Rigidbody>()->SetGravityScale(0);
  Begin();
  for (Collider* target : {&left, &right}) {
    piece.DoNestInsideTarget(target);
    Frames(3);
    EXPECT_EQ(At("Piece"), Vec2(0, -3));
  }
}

class Gate : public Component, public ITargetDelegate {
 public:
  bool isOpen = true;
  bool PermitTargetDetection(DragObject&, Collider&, GameObjectSets*) override { return isOpen; }
};
REGISTER_COMPONENT(Gate)

TEST_F(Snapping, AClosedGateLetsNothingInAndThrowsItOut) {
  Gate& gate = *left.object().Add<Gate>();
  piece.targetDelegate = &gate;
  gate.isOpen = false;
  Begin();
  Put("Piece", At("Left"));
  EXPECT_FALSE(piece.InsideTarget());
  Put("Piece", {0, -3});
  gate.isOpen = true;
  Put("Piece", At("Left"));
  EXPECT_TRUE(piece.Placed());
  gate.isOpen = false;
  for (int index : {-1, 0}) {
    EXPECT_TRUE(piece.Placed());
    GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = &piece, .Index = index});
  }
  EXPECT_FALSE(piece.Placed());
  EXPECT_FALSE(piece.snapped);
}

TEST_F(Snapping, APieceMayBeginInItsPlace) {
  DragObject& other = Piece("Other", {2.2f, 2}, {&right});
  other.activeTargets = {&right};  // as content may say
  piece.object().SetLocalPosition({-1.8f, 2});
  Begin();
  EXPECT_FALSE(piece.Placed());
  EXPECT_TRUE(other.Placed());
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>({.LevelInterface = LevelInterface::Active()});
  Frames(12);
  EXPECT_TRUE(piece.Placed());
  EXPECT_EQ(At("Piece"), At("Left"));
  EXPECT_EQ(At("Other"), At("Right"));
}

TEST_F(Snapping, AtTheEndAllLiesStraight) {
  DragObject& stray = Piece("Stray", {5, -3}, {&right});
  piece.snapOnCompletion = stray.snapOnCompletion = true;
  stray.snapOnTarget = false;
  Begin();
  Put("Piece", {-1.8f, 2});
  GameEventManager::AddGameEvent<GameEvent_LevelConditionMet>({.LevelInterface = LevelInterface::Active()});
  Frames(12);
  EXPECT_EQ(At("Piece"), At("Left"));
  EXPECT_EQ(At("Stray"), At("Right"));
}

TEST_F(Snapping, AGrabIsHandedOn) {
  auto& handle = Piece<DragObjectRelative>("Handle", {-3, -3});
  auto& lid = Piece("Lid", {3, -3});
  handle.RelativeObj = &lid;
  handle.pickupAngles = {30};
  Begin();
  Take("Handle");
  handle.ObjectClicked();
  Carry({-3, 0});
  Frames(20);
  EXPECT_TRUE(lid.isBeingHeld);
  EXPECT_EQ(At("Lid"), (Vec2{-3, 0}));
  EXPECT_NEAR(lid.object().Rotation(), 30, 0.01f);
  handle.ObjectReleased();
  EXPECT_FALSE(lid.isBeingHeld);
}

TEST_F(Snapping, TheHandsTiltIsGoneAtTheTarget) {
  SceneObject& picture = *NewObject("Picture", &piece.object());
  piece.renderer = picture.Add<SpriteRenderer>();
  piece.useRendererAsPickupPivot = piece.pickupTiltRandom = true;
  piece.snapEvent = DragObject::SnapType::Hover;
  Begin();
  Take("Piece");
  Carry(At("Left"));
  Frames(40);
  EXPECT_NEAR(picture.Rotation(), 0, 0.01f);
}

// ---- Moved by others

TEST_F(Snapping, WhatMovesByItselfMayBeDetectedToo) {
  for (bool isPassive : {false, true}) {
    Clear();
    Collider& slot = Slot("Slot", {-2, 2}, Group("Slots"));
    DragObject& rolling = Piece("Piece", {0, -3}, {&slot});
    rolling.dropOnPassiveLeaveTarget = true;
    rolling.snapEvent = DragObject::SnapType::None;
    puzzle->doPassiveDetection = isPassive;
    Begin();
    rolling.object().SetPosition({-2, 2});
    Frames(2);
    EXPECT_EQ(rolling.Placed(), isPassive);
    rolling.object().SetPosition({2, 2});
    Frames(2);
    EXPECT_FALSE(rolling.Placed());
  }
}

TEST_F(Snapping, AFreedSlotIsTakenByWhoLiesOnIt) {
  DragObject& second = Piece("Second", {3, -3}, {&left});
  puzzle->swapOnDrop = false;
  Begin();
  Put("Piece", At("Left"));
  Put("Second", At("Left") + Vec2{0.45f, 0.45f});
  EXPECT_FALSE(second.Placed());
  Put("Piece", {0, -3});
  EXPECT_TRUE(second.Placed());
}

TEST_F(Snapping, AnAreaFindsTheNearestTarget) {
  piece.targetDetectionType = DragObject::TargetDetectionType::Area;
  piece.targetDetectionArea = &Box("Area", {0, 0}, {6, 1}, "Ignore Raycast", piece.object());
  Begin();
  Put("Piece", {0.5f, 2.3f});
  EXPECT_EQ(At("Piece"), At("Right"));
  Put("Piece", {-0.5f, 2});
  EXPECT_EQ(At("Piece"), At("Left"));
  EXPECT_EQ(piece.activeTargets.size(), 1u);
  Put("Piece", {0, -3});
  EXPECT_FALSE(piece.InsideTarget());
}

TEST_F(Snapping, AHitShakesItLoose) {
  piece.unfreezeSnapOnCollision = true;
  piece.dropType = DragObject::DropType::Physics;
  piece.object().Add<Rigidbody>();
  Collider& ball = Box("Ball", {5, 4}, {0.5f, 0.5f}, "Object", *tray);
  ball.object().Add<Rigidbody>()->SetGravityScale(0);
  Begin();
  Put("Piece", At("Left"));
  Frames(60);
  EXPECT_EQ(At("Piece"), At("Left")) << "it hangs there";
  ball.object().SetPosition({-2, 3.5f});
  ball.object().Get<Rigidbody>()->SetVelocity({0, -5});
  Frames(60);
  EXPECT_LT(At("Piece").y, 1);
}

TEST_F(Snapping, CountsHoweverFarItFlies) {
  piece.snapToEmptyOnDrop = true;
  Begin();
  for (Vec2 from : {Vec2{3.8f, 1.4f}, {7, -4}, {-7, -4}}) {
    Put("Piece", from);
    Frames(30);
    EXPECT_TRUE(piece.Placed()) << from.x;
  }
}

TEST_F(Snapping, PushedIntoTheNextPlaceItNestsThere) {
  for (bool back : {false, true}) {
    Clear();
    SceneObject& places = Group("Slots");
    Collider &first = Slot("First", {-2, 2}, places), &second = Slot("Second", {-1, 2}, places);
    DragObject& thing = Piece("Piece", {0, -3}, {&first, &second});
    thing.snapOnTarget = false;
    thing.nestInsideTarget = true;
    puzzle->doPassiveDetection = true;
    Begin();
    Put("Piece", back ? Vec2{-1.2f, 2} : Vec2{-1.8f, 2});
    EXPECT_EQ(thing.object().Parent(), back ? &second.object() : &first.object());
    for (int i = 0; i < 12; ++i) {  // something pushes it
      thing.object().SetPosition(thing.object().Position() + Vec3(back ? -0.05f : 0.05f, 0));
      Frames(1);
    }
    Frames(10);
    EXPECT_EQ(thing.object().Parent(), back ? &first.object() : &second.object());
  }
}

}  // namespace
