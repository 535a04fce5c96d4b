#include <random>

#include "engine/physics/Rigidbody.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "tests/game/mechanics/storage/Chest.h"

namespace {

using Action = DrawerController::DrawerActionType;

struct Storing : Chest {
  Drawer &left = AddDrawer("Left", -3), &right = AddDrawer("Right", 3);
  DragObject& spoon = Piece("Spoon", {0, -3});
  Ref<DrawerController> controller;

  void Begin(Action action) {
    if (!controller) controller = &Control(action);
    Chest::Begin();
  }
  std::string PlaceOf(const LevelObject& thing) {
    const Drawer* drawer = controller->CurrentDrawerForObject(thing);
    return drawer ? drawer->object().name : "outside";
  }
  void Operate(Drawer& drawer) {  // by a click
    PressAt(PixelOf(drawer.object().name.c_str()));
    Release();
    Frames(30);
  }
};

TEST_F(Storing, ThingsGoIntoOpenDrawersAndRideAlong) {
  Begin(Action::Toggle);
  Put("Spoon", {-3, 3});
  EXPECT_EQ(PlaceOf(spoon), "outside") << "the drawer there is shut";
  Operate(left);
  EXPECT_TRUE(left.Open());
  Put("Spoon", {-3, 0});
  EXPECT_EQ(PlaceOf(spoon), "Left");
  Operate(left);
  EXPECT_EQ(At("Spoon"), (Vec2{-3, 3}));
  PressAt(PixelOf("Spoon"));
  EXPECT_EQ(Held(), "nothing");
  Release();
  Operate(left);
  Put("Spoon", {0, -3});
  EXPECT_EQ(PlaceOf(spoon), "outside");
}

TEST_F(Storing, WhatStillFallsRidesAlong) {
  BoxCollider& ground = Slot("Ground", {0, 1.2f}, left.object());
  ground.SetSize({2, 1.8f});
  ground.object().SetLayer("Surface");
  spoon.dropType = DragObject::DropType::Bounce;
  spoon.dropSpeed = 2;
  left.StartState = Drawer::DrawerState::Open;
  Begin(Action::Toggle);
  Put("Spoon", {-3, 0});
  EXPECT_TRUE(spoon.isDropping);
  Operate(left);
  EXPECT_EQ(At("Spoon"), (Vec2{-3, 3}));
}

TEST_F(Storing, WhatIsSentOutOfADrawerDoesNotRideAlong) {
  left.StartState = Drawer::DrawerState::Open;
  left.CloseSpeed = 1;
  Begin(Action::Toggle);
  Put("Spoon", {-3, 0});
  left.CloseDrawer();
  spoon.SlideTo({0, -3, 0});
  Frames(90);
  EXPECT_EQ(At("Spoon"), (Vec2{0, -3}));
  Take("Spoon");
}

TEST_F(Storing, TargetsCountInAnOpenDrawer) {
  Collider& place = Slot("Place", {0, 1.2f}, left.object());
  puzzle->targetGroups = {&place.object()};
  spoon.targets->push_back(&place);
  controller = &Control(Action::Toggle);
  spoon.targetDelegate = static_cast<DrawerController*>(controller);
  Begin(Action::Toggle);
  Put("Spoon", At("Place"));
  EXPECT_FALSE(spoon.InsideTarget()) << "it lies below, in the closed drawer";
  Operate(left);
  Put("Spoon", At("Place") + Vec2{0.3f, 0});
  EXPECT_TRUE(spoon.Placed());
  EXPECT_EQ(At("Spoon"), At("Place"));
  Operate(left);
  EXPECT_TRUE(spoon.Placed());
  EXPECT_EQ(At("Spoon"), At("Place"));
}

TEST_F(Storing, AHeldThingOpensADrawerByItsHandle) {
  controller = &Control(Action::Toggle);
  controller->OpenOnHandleHover = true;
  Begin(Action::Toggle);
  Take("Spoon");
  Carry({-3, kClosed});
  EXPECT_TRUE(left.Open());
  Frames(20);
  Drop();
  EXPECT_EQ(PlaceOf(spoon), "outside") << "it is above the drawer's inside";
}

TEST_F(Storing, EachSwapOpensTheNextDrawer) {
  Begin(Action::Swap);
  EXPECT_TRUE(left.Open() && !right.Open()) << "one is always open";
  Operate(left);
  EXPECT_TRUE(!left.Open() && right.Open());
  Operate(left);
  EXPECT_TRUE(left.Open() && !right.Open());

  Put("Spoon", {-3, 0});
  EXPECT_EQ(PlaceOf(spoon), "Left") << "something loose doesn't swap them";
  Take("Spoon");
  Carry({0, 0});
  Frames(30);
  EXPECT_TRUE(right.Open()) << "carried off its drawer it does, once";
  Frames(30);
  EXPECT_TRUE(right.Open());
  Carry({3, 0});
  Carry({0, 0});
  EXPECT_TRUE(left.Open());
  Drop();
}

TEST_F(Storing, ADrawerComesByItsOwnHandle) {
  Drawer& middle = AddDrawer("Middle", 0);
  controller = &Control(Action::Swap);
  controller->SwapByHandle = true;
  Begin(Action::Swap);
  Operate(middle);
  EXPECT_TRUE(middle.Open() && left.Closed() && right.Closed()) << "whichever comes next in the list";

  Take("Right");
  Carry({3, 1.7f});
  EXPECT_NEAR(At("Right").y, 1.7f, 0.02f);
  EXPECT_NEAR(At("Middle").y, kOpen + kClosed - 1.7f, 0.02f) << "it makes way";
  Drop();
  EXPECT_TRUE(middle.Open() && right.Closed()) << "that was too short a pull";
  EXPECT_EQ(At("Right").y, kClosed);
  Take("Right");
  Carry({3, 0.5f});
  Drop();
  EXPECT_TRUE(right.Open() && middle.Closed());
  EXPECT_EQ(At("Right").y, kOpen);

  left.OpenSpeed = right.CloseSpeed = 1;
  PressAt(PixelOf("Left"));
  Release();
  Put("Spoon", {-3, 0});
  ASSERT_TRUE(left.IsTransitioning());
  EXPECT_EQ(PlaceOf(spoon), "outside") << "a moving drawer takes nothing along";
  Frames(60);
  EXPECT_EQ(PlaceOf(spoon), "Left") << "the one that has arrived under it does";
  EXPECT_EQ(At("Spoon"), (Vec2{-3, 0}));
}

TEST_F(Storing, WildPullsAlwaysLeaveOneDrawerOpen) {
  AddDrawer("Middle", 0);
  left.CloseSpeed = right.OpenSpeed = 0.5f;  // one is later than the other
  controller = &Control(Action::Swap);
  controller->SwapByHandle = controller->OpenOnHandleHover = true;
  Begin(Action::Swap);
  std::minstd_rand random(5);
  auto upTo = [&](int most) { return static_cast<int>(random() % (most + 1)); };
  for (int i = 0; i < 300; ++i) {
    const char* things[] = {"Left", "Middle", "Right", "Spoon"};
    PressAt(PixelOf(things[upTo(3)]));
    for (int moves = upTo(3); moves > 0; --moves) Carry({upTo(160) * 0.1f - 8, upTo(80) * 0.1f - 4});
    Release();
    Frames(upTo(20));
    if (i % 20 > 0) continue;
    Frames(90);
    int open = 0;
    for (const char* name : {"Left", "Middle", "Right"}) {
      const bool isOpen = Thing(name).Get<Drawer>()->Open();
      open += isOpen;
      EXPECT_NEAR(At(name).y, isOpen ? kOpen : kClosed, 0.001f) << i << ": " << name;
    }
    ASSERT_EQ(open, 1) << i;
  }
}

TEST_F(Storing, ADrawerInADrawerKeepsWhatLiesInIt) {
  auto& inner = Piece<Drawer>("Inner", {0, -1});  // without a track: a tray to be carried
  inner.FloorCollider = &Slot("Floor", {0, 0}, inner.object());
  static_cast<BoxCollider&>(*inner.FloorCollider).SetSize({1.9f, 1});
  inner.StartState = Drawer::DrawerState::Open;
  controller = &Control(Action::Manual);
  controller->Drawers.push_back(&inner);
  Begin(Action::Manual);
  Put("Spoon", {0.7f, -1});
  EXPECT_EQ(PlaceOf(spoon), "Inner");
  Put("Left", {-3, kOpen});
  Put("Inner", {-3, 0.2f});
  EXPECT_EQ(PlaceOf(inner), "Left");
  Put("Left", {-3, kClosed});
  EXPECT_NEAR(At("Spoon").y, 0.2f + kClosed - kOpen, 0.02f);
  PressAt(PixelOf("Spoon"));
  EXPECT_EQ(Held(), "nothing") << "nobody reaches into a closed drawer";
  Release();
  Put("Left", {-3, kOpen});
  Put("Inner", {0, -1});
  EXPECT_EQ(PlaceOf(inner), "outside");
  EXPECT_EQ(PlaceOf(spoon), "Inner");
  EXPECT_LT(Length(At("Spoon") - Vec2{0.7f, -1}), 0.02f);
  Take("Spoon");
}

TEST_F(Storing, ADelayedThingIsLeftAloneOnceItIsTaken) {
  controller = &Control(Action::Toggle);
  controller->LooseObjectsContainer = NewObject("Loose", tray);
  controller->addToLooseDelay = 1.5f;
  Begin(Action::Toggle);
  Put("Spoon", {-3, 3});
  Operate(left);
  Put("Spoon", {-3, 0});
  Frames(90);
  EXPECT_TRUE(spoon.object().IsIn(left.object()));
}

TEST_F(Storing, NothingIsEverLost) {
  for (const char* name : {"Fork", "Knife", "Cup"}) Piece(name, {0, 0});
  for (Action action : {Action::Manual, Action::Toggle, Action::Swap}) {
    Begin(action);
    controller->DrawerAction = action;
    for (Drawer* drawer : {&left, &right}) drawer->grabbable = action == Action::Manual;
    std::minstd_rand random(3);
    auto upTo = [&](int most) { return static_cast<int>(random() % (most + 1)); };
    const char* things[] = {"Left", "Right", "Spoon", "Fork", "Knife", "Cup"};
    for (int i = 0; i < 300; ++i) {
      PressAt(PixelOf(things[upTo(5)]));
      Frames(upTo(4));
      Carry({upTo(160) * 0.1f - 8, upTo(80) * 0.1f - 4});
      Frames(upTo(4));
      Release();
      Frames(upTo(8));
    }
    Frames(60);
    for (const char* name : {"Spoon", "Fork", "Knife", "Cup"}) {
      SCOPED_TRACE(name);
      const DragObject& thing = *Thing(name).Get<DragObject>();
      Drawer* drawer = controller->CurrentDrawerForObject(thing);
      if (drawer && !drawer->Open()) drawer->OpenDrawer();
      Frames(30);
      EXPECT_EQ(drawer && Thing(name).IsIn(drawer->object()), drawer != nullptr);
      EXPECT_TRUE(!drawer || drawer->FloorCollider->Contains(At(name)));
      EXPECT_TRUE(thing.Interactable() && !thing.disableTargetDetection && !thing.isBeingHeld);
    }
  }
}

TEST_F(Storing, AThingHeldOverTheHandleShutsTheDrawerItCameFrom) {
  controller = &Control(Action::Toggle);
  controller->OpenOnHandleHover = controller->CloseOnHandleHover = controller->OnlyUseHoverOnObjectStateChange = true;
  left.StartState = right.StartState = Drawer::DrawerState::Open;
  left.ContainedObjects = {&spoon};
  spoon.object().SetLocalPosition({-3, 0});
  Begin(Action::Toggle);
  EXPECT_EQ(PlaceOf(spoon), "Left");
  Take("Spoon");
  Carry({3, kOpen});
  Frames(20);
  EXPECT_TRUE(right.Open()) << "not the one that it came from";
  Carry({-3, kOpen});
  Frames(20);
  EXPECT_TRUE(left.Closed());
  Carry({-3, kClosed});
  Frames(20);
  EXPECT_TRUE(left.Closed()) << "it came out of a drawer, so it opens none";
  Drop();
}

TEST_F(Storing, SwapZonesSwapOnceForEachVisit) {
  controller = &Control(Action::Swap);
  controller->SwapZones = {&Slot("Zone", {0, 0}, chest)};
  Begin(Action::Swap);
  Take("Spoon");
  Carry({0, 0});
  Frames(30);
  EXPECT_TRUE(left.Open()) << "a loose thing has to leave the zone first";
  Carry({0, 3});
  Carry({0, 0});
  Frames(30);
  EXPECT_TRUE(right.Open());
  Drop();
}

TEST_F(Storing, LooseThingsComeOutFromUnderADrawer) {
  SceneObject& loose = *NewObject("Loose", tray);
  controller = &Control(Action::Toggle);
  controller->LooseObjectsContainer = &loose;
  controller->MoveObjectsOutFromUnderDrawers = true;
  controller->MoveOutFromUnderDrawerSpeed = 2;
  spoon.object().SetLocalPosition({-3.5f, 0});
  Begin(Action::Toggle);
  EXPECT_EQ(PlaceOf(spoon), "outside");
  Operate(left);
  Frames(120);
  EXPECT_FALSE(left.FloorCollider->Contains(At("Spoon")));
}

TEST_F(Storing, WhatIsPushedOverADrawerMayGetIn) {
  controller = &Control(Action::Toggle);
  controller->DoPassivePickup = true;
  left.StartState = Drawer::DrawerState::Open;
  Begin(Action::Toggle);
  for (float x = 0; x > -3; x -= 0.1f) {
    spoon.object().SetPosition({x, 0.2f, spoon.object().Position().z});
    Frames(1);
  }
  Frames(5);
  EXPECT_EQ(PlaceOf(spoon), "Left");
  for (float x = -3; x < 0; x += 0.1f) {
    spoon.object().SetPosition({x, 0.2f, spoon.object().Position().z});
    Frames(1);
  }
  Frames(5);
  EXPECT_EQ(PlaceOf(spoon), "outside");
}

TEST_F(Storing, WhatItThrowsOffComesBack) {
  left.KeepObjectsOnFloor = true;
  left.StartState = Drawer::DrawerState::Open;
  Begin(Action::Manual);
  Put("Spoon", {-3, 0.5f});
  EXPECT_EQ(PlaceOf(spoon), "Left");
  Take("Left");
  for (float y = kOpen; y < kClosed; y += 0.03f) {
    Carry({-3, y});
    if (y < -0.9f && y > -0.94f) spoon.object().SetPosition({-3, 2.5f, spoon.object().Position().z});  // thrown off
  }
  Drop();
  EXPECT_EQ(PlaceOf(spoon), "Left");
  EXPECT_TRUE(left.FloorCollider->Contains(At("Spoon")));
}

TEST_F(Storing, AThingInItsPlaceShutsADrawer) {
  BoxCollider& slot = Slot("Slot", {0, -1}, Group("Slots"));
  spoon.targets->push_back(&slot);
  left.StartState = Drawer::DrawerState::Open;
  left.LockEvent = Drawer::DrawerTriggerEvent::ObjectPlaced;
  left.LockOnPlacedObjects = {&spoon.object()};
  Begin(Action::Toggle);
  Put("Spoon", {0, -1});
  EXPECT_TRUE(spoon.Placed());
  Frames(20);
  EXPECT_TRUE(left.Closed());
  EXPECT_EQ(At("Left").y, kClosed);
}

// With a box for a ball in the open right drawer, and another one on the floor.
struct Boxes : Storing {
  Ref<Container> stored, loose;
  Ref<ContainableObject> red, blue;

  Boxes() {
    Ref<Collider> floor = &Box("Room Floor", {0, -4.3f}, {30, 0.6f}, "Surface", *tray);
    BoxCollider& ground = Box("Ground", {0, 0.35f}, {2, 0.2f}, "Surface", right.object());
    right.WallColliders = {&ground};
    right.StartState = Drawer::DrawerState::Open;
    controller = &Control(Action::Toggle);
    stored = &AddBox("Stored", {3, 0});
    loose = &AddBox("Loose", {-1, -3.5f});
    right.ContainedObjects = {stored};
    red = &AddBall("Red", {5, -3.7f}, floor);
    blue = &AddBall("Blue", {6, -3.7f}, floor);
  }
  Container& AddBox(const char* name, Vec2 at) {
    BoxCollider& front = Box(name, at, {1.4f, 0.3f}, "Object", *tray);
    front.SetOffset({0, -0.35f});
    front.object().Add<SpriteRenderer>();
    auto& box = *front.object().Add<Container>();
    box.pickupTiltRandom = false;
    box.pickupGrowScale = 0;
    BoxCollider& mouth = Box("Mouth", {0, 0.3f}, {1.4f, 0.4f}, "Surface", front.object());
    mouth.SetTrigger(true);
    box.TargetPlacementCollider = &mouth;
    SceneObject* slot = NewObject("Slot", &front.object());
    slot->SetLocalPosition({0, -0.2f});
    box.ContentTargetStates = {slot};
    controller->DrawerableObjects.push_back(&box);
    return box;
  }
  ContainableObject& AddBall(const char* name, Vec2 at, Collider* floor) {
    SceneObject& object = Box(name, at, {0.5f, 0.5f}, "Object", *tray).object();
    object.Add<SpriteRenderer>()->sprite = std::make_shared<Sprite>("ball", Pixels(72, 72));
    object.Add<Rigidbody>()->SetConstraints(FreezeRotation);
    auto& ball = *object.Add<ContainableObject>();
    ball.TargetContainers = {stored, loose};
    ball.SceneFloorCollider = floor;
    ball.dropType = DragObjectBase::DropType::Physics;
    ball.pickupTiltRandom = false;
    controller->DrawerableObjects.push_back(&ball);
    return ball;
  }
};

TEST_F(Boxes, WhatLiesInThemGoesWhereTheyGo) {
  Begin(Action::Toggle);
  Put("Red", At("Stored") + Vec2{0, 0.8f});
  Frames(60);
  ASSERT_EQ(red->Container(), stored);
  PressAt(OnScreen(At("Stored") + Vec2{0, -0.35f}));
  ASSERT_EQ(Held(), "Stored");
  Carry({1, -3.8f});
  Drop();
  Operate(right);
  EXPECT_TRUE(right.Closed());
  EXPECT_TRUE(red->TakesInput()) << "it stands outside";
}

TEST_F(Boxes, NothingGoesInOrOutThroughAShutDrawer) {
  red->StartContainer = stored;
  Begin(Action::Toggle);
  for (bool isFull : {true, false}) {
    if (!isFull) {
      Operate(right);
      Put("Red", {-3, -3.7f});
    }
    Operate(right);
    EXPECT_TRUE(right.Closed());
    Put("Blue", At("Stored") + Vec2{0, 0.5f});
    Frames(120);
    EXPECT_FALSE(blue->InContainer());
    EXPECT_EQ(red->InContainer(), isFull);
  }
}

}  // namespace
