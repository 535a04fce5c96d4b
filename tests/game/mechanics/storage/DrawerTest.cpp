#include <random>

#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/storage/Drawer.h"
#include "game/mechanics/storage/IContainerLid.h"
#include "game/objects/GenericLevelObjects.h"
#include "tests/OnEvent.h"
#include "tests/game/mechanics/storage/Chest.h"

namespace {

using Action = DrawerController::DrawerActionType;
using State = Drawer::DrawerState;

struct SpringLid : LevelObject, IContainerLid {
  SETTINGS(LevelObject)
  bool isOpen = true;
  bool IsOpen() const override { return isOpen; }
  void Close(Callback<>) override { isOpen = false; }
  const LevelObject* AnnouncedBy() const override { return this; }
};
REGISTER_COMPONENT(SpringLid)

struct Drawers : Chest {
  Drawer& drawer = AddDrawer("Drawer", 0);
};

TEST_F(Drawers, StayOnTheirTrackHoweverTheyArePulled) {
  Control(Action::Manual);
  Begin();
  Take("Drawer");
  std::minstd_rand random(1);
  auto upTo = [&](int most) { return static_cast<float>(random() % (10 * most)) / 10; };
  for (int i = 0; i < 300; ++i) {
    const Vec2 pull{upTo(17) - 8.5f, upTo(9) - 4.5f};
    Carry(pull);
    const float goal = Clamp(pull.y, kOpen, kClosed);
    ASSERT_NEAR(At("Drawer").x, 0, 1e-4f);
    ASSERT_NEAR(At("Drawer").y, goal, 0.01f) << "it sticks or shakes";
    ASSERT_EQ(drawer.Open(), goal < kClosed - 0.01f);
  }
  Carry({5, 0.4f});
  Drop();
  EXPECT_NEAR(At("Drawer").y, 0.4f, 0.01f) << "it stays where it is let go";
}

TEST_F(Drawers, FollowTheirState) {
  Begin();
  std::vector<std::string> order;
  OnEvent<GameEvent_ObjectStateChange> onArrival(
      [&](GameEventData& data) { order.push_back(data.State ? "arrives open" : "arrives shut"); });
  auto note = [&](const char* what) { return Callback<>(&drawer, [&order, what] { order.push_back(what); }); };

  drawer.OpenDrawer(note("opened"));
  EXPECT_TRUE(drawer.Open() && drawer.IsTransitioning());
  EXPECT_EQ(At("Drawer").y, kClosed);
  drawer.CloseDrawer(note("refused while it moves"));
  Frames(20);
  EXPECT_EQ(At("Drawer").y, kOpen);
  drawer.LockDrawer(note("locked"));
  Frames(20);
  EXPECT_EQ(At("Drawer").y, kClosed);
  EXPECT_EQ(order, (std::vector<std::string>{"opened", "arrives open", "locked", "arrives shut"}));
}

TEST_F(Drawers, KeepTheirContentsAndGiveBackWhatTheyTook) {
  DragObject &spoon = Piece("Spoon", {-0.5f, 3}), &fixed = Piece("Fixed", {0.5f, 3}),
             &cloth = Piece("Cloth", {-0.5f, 3});
  for (DragObject* piece : {&spoon, &fixed}) {
    piece->object().Add<Rigidbody>()->SetGravityScale(0);
    drawer.ContainedObjects.push_back(piece);
  }
  fixed.SetInteractable(false);
  Control(Action::Toggle).DrawerableObjects = {&spoon, &fixed};
  Begin();
  spoon.SetObscured(true);  // as by a cloth that lay on it while the drawer closed
  EXPECT_FALSE(spoon.TakesInput()) << "nobody reaches into a closed drawer";

  drawer.OpenDrawer();
  Frames(3);
  EXPECT_TRUE(spoon.disableTargetDetection && !spoon.rigidbody->IsSimulated()) << "it rests on the way";
  drawer.RemoveObject(spoon);
  EXPECT_TRUE(!spoon.disableTargetDetection && spoon.rigidbody->IsSimulated()) << "unless it leaves";
  drawer.AddObject(spoon);
  Frames(20);
  EXPECT_TRUE(spoon.TakesInput() && fixed.rigidbody->IsSimulated());
  EXPECT_FALSE(fixed.TakesInput()) << "it never did";
  EXPECT_NEAR(At("Fixed").y, 3 - kClosed + kOpen, 1e-3f);
  cloth.object().SetPosition({5, 3});
}

TEST_F(Drawers, CloseTheLidsInThem) {
  auto& lid = *Box("Lid", {0, 0}, {1, 1}, "Object", chest).object().Add<SpringLid>();
  drawer.StartState = State::Open;
  drawer.ContainedObjects = {&lid};
  Begin();
  EXPECT_TRUE(lid.IsOpen());
  drawer.CloseDrawer();
  EXPECT_FALSE(lid.IsOpen());
}

TEST_F(Drawers, BounceOffAnOpenSubDrawer) {
  Drawer& inner = AddDrawer("Inner", 0);
  inner.object().SetParent(&drawer.object());
  inner.lockAxis = DragAxis::X;
  inner.StartState = drawer.StartState = State::Open;
  inner.FullyOpenPosition = inner.FullyClosedPosition = nullptr;  // wherever it is
  inner.object().SetLocalPosition({0, 1});
  drawer.SubDrawers = {&inner};
  Begin();
  bool hasClosed = false;
  drawer.CloseDrawer({&drawer, [&] { hasClosed = true; }});
  float highest = kOpen;
  for (int i = 0; i < 40; ++i) {
    Frames(1);
    highest = std::max(highest, At("Drawer").y);
  }
  EXPECT_TRUE(drawer.Open() && !hasClosed);
  EXPECT_EQ(At("Drawer").y, kOpen) << "it has come back";
  EXPECT_LT(highest, kClosed - 0.5f);
  inner.SetDrawerState(State::Closed, false);
  drawer.CloseDrawer();
  Frames(20);
  EXPECT_EQ(At("Drawer").y, kClosed);
}

TEST_F(Drawers, AreOpenedAndShutByOtherPuzzles) {
  auto& puzzle = *chest.Add<GenericLevelObjects>();
  DragObject& key = Piece("Key", {5, 3});
  Begin();
  using Trigger = Drawer::DrawerTriggerEvent;
  struct Case {
    State before;
    std::function<void()> listed;
    State after;
  };
  auto solves = [&] {
    puzzle.SolutionId = 1;
    GameEventManager::AddGameEvent<GameEvent_ObjectControllerSolved>({.ObjectController = &puzzle});
  };
  for (const Case& c :
       std::vector<Case>{{State::Closed, [&] { drawer.OpenOnSolvedControllers = {{&puzzle, 1}}; }, State::Open},
                         {State::Locked, [&] { drawer.OpenOnSolvedControllers = {{&puzzle, 1}}; }, State::Open},
                         {State::Closed, [&] { drawer.OpenOnSolvedControllers = {{&puzzle, 0}}; }, State::Closed},
                         {State::Open, [&] { drawer.CloseOnSolvedControllers = {{&puzzle, 1}}; }, State::Closed},
                         {State::Locked, [&] { drawer.UnlockOnSolvedControllers = {&puzzle}; }, State::Open},
                         {State::Closed, [&] { drawer.UnlockOnSolvedControllers = {&puzzle}; }, State::Closed},
                         {State::Open, [&] { drawer.LockOnSolvedControllers = {&puzzle}; }, State::Closed}}) {
    drawer.OpenOnSolvedControllers = drawer.CloseOnSolvedControllers = {};
    drawer.UnlockOnSolvedControllers = drawer.LockOnSolvedControllers = {};
    drawer.UnlockEvent = Trigger::ControllerSolved;
    drawer.SetDrawerState(c.before, true);
    Frames(20);
    c.listed();
    solves();
    EXPECT_EQ(drawer.CurrentState(), c.after);
    Frames(20);
  }
  drawer.LockDrawer();
  Frames(20);
  drawer.UnlockEvent = Trigger::ObjectPlaced;
  drawer.UnlockOnPlacedObjects = {&key.object()};
  key.SetPlaced(true);
  EXPECT_TRUE(drawer.Open());
}

TEST_F(Drawers, GiveWayALittleWhileLocked) {
  Control(Action::Manual);
  Begin();
  drawer.LockDrawer();
  Frames(20);
  for (int click = 0; click < 5; ++click) {  // each before the last jolt is over
    PressAt(PixelOf("Drawer"));
    Carry({0, kOpen});
    Release();
  }
  Frames(20);
  EXPECT_EQ(At("Drawer").y, kClosed);
  EXPECT_TRUE(drawer.Locked());
  drawer.LockedBumpTime = 2 * drawer.OpenSpeed;
  drawer.Jolt();
  Frames(1);
  drawer.OpenDrawer();
  Frames(30);
  EXPECT_EQ(At("Drawer").y, kOpen);
}

TEST_F(Drawers, HideTheHandleOfASecretCompartment) {
  SceneObject& knob = *NewObject("Knob", &drawer.object());
  knob.SetLocalPosition({0, -1});
  knob.Add<SpriteRenderer>()->sprite = GetAsset<Sprite>("button_sew");
  drawer.collider = knob.Add<BoxCollider>();
  drawer.IsSecretCompartment = true;
  drawer.StartState = State::Locked;
  Begin();
  EXPECT_FALSE(drawer.collider->IsEnabled());
  const float hidden = knob.LocalPosition().y;
  drawer.OpenDrawer();
  Frames(20);
  EXPECT_TRUE(drawer.collider->IsEnabled());
  EXPECT_LT(knob.LocalPosition().y, hidden - 0.5f);
}

TEST_F(Drawers, LetTheHandTakeWhatLiesBehindTheirHandle) {
  drawer.DisableHandleWhenObjectBehind = true;
  drawer.object().Add<SpriteRenderer>()->sortingOrder = 5;
  Piece("Coin", {0, kClosed});
  Control(Action::Manual);
  Begin();
  PressAt(PixelOf("Coin"));
  EXPECT_EQ(Held(), "Coin");
  Release();
  PressAt(OnScreen({0.9f, kClosed}));
  EXPECT_EQ(Held(), "Drawer");
}

// ---- With other drawers and things in them

struct FullDrawers : Chest {
  Drawer& drawer = AddDrawer("Drawer", 0);
  Ref<Drawer> inner;
  Ref<DragObject> spoon;

  void LayAnotherInIt() {
    inner = &Piece<Drawer>("Inner", {0, 0.2f});
    inner->FloorCollider = &Slot("Floor", {}, inner->object());
    static_cast<BoxCollider&>(*inner->FloorCollider).SetSize({1.9f, 1});
    spoon = &Piece("Spoon", {0.5f, 0.2f});
    drawer.StartState = State::Open;
    drawer.ContainedObjects = {inner};
    inner->ContainedObjects = {spoon};
    Control(Action::Toggle).Drawers.push_back(inner);
  }
};

TEST_F(FullDrawers, StayShutInOpenOnes) {
  LayAnotherInIt();
  inner->StartState = State::Open;
  Begin();
  drawer.CloseDrawer();
  Frames(30);
  inner->CloseDrawer();
  drawer.OpenDrawer();
  Frames(30);
  EXPECT_FALSE(spoon->TakesInput());
}

TEST_F(FullDrawers, StayShutAroundOpenOnes) {
  LayAnotherInIt();
  Begin();
  drawer.CloseDrawer();
  Frames(30);
  inner->OpenDrawer();
  EXPECT_FALSE(spoon->TakesInput());
  drawer.OpenDrawer();
  Frames(30);
  EXPECT_TRUE(spoon->TakesInput());
}

TEST_F(FullDrawers, LetThingsFallOn) {
  spoon = &Piece("Spoon", {0, -3});
  spoon->object().Add<Rigidbody>()->SetConstraints(FreezeRotation);
  spoon->dropType = DragObjectBase::DropType::Physics;
  BoxCollider& ground = Box("Ground", {0, 0.4f}, {2, 0.2f}, "Surface", drawer.object());
  drawer.WallColliders = {&ground};
  drawer.StartState = State::Open;
  Control(Action::Toggle);
  Begin();
  Take("Spoon");
  Carry({0, 1});
  Release();
  Frames(2);
  drawer.CloseDrawer();
  Frames(30);
  drawer.OpenDrawer();
  Frames(120);
  EXPECT_NEAR(At("Spoon").y - At("Ground").y, 0.5f, 0.05f);
}

TEST_F(FullDrawers, OpenHalfWay) {
  drawer.StartState = State::None;
  Control(Action::Toggle);
  Begin();
  PressAt(PixelOf("Drawer"));
  Release();
  Frames(30);
  EXPECT_TRUE(drawer.Open());
}

TEST_F(FullDrawers, LetThingsWithoutABodyFallOn) {
  spoon = &Piece("Spoon", {0, -3});
  spoon->dropType = DragObjectBase::DropType::Bounce;
  BoxCollider& ground = Box("Ground", {0, 0.4f}, {2, 0.2f}, "Surface", drawer.object());
  drawer.WallColliders = {&ground};
  drawer.StartState = State::Open;
  Control(Action::Toggle);
  Begin();
  Take("Spoon");
  Carry({0, 1});
  Release();
  Frames(120);
  EXPECT_NEAR(At("Spoon").y - At("Ground").y, 0.5f, 0.05f) << "control: undisturbed";
  Take("Spoon");
  Carry({0, 1});
  Release();
  Frames(2);
  drawer.CloseDrawer();
  Frames(30);
  drawer.OpenDrawer();
  Frames(120);
  EXPECT_NEAR(At("Spoon").y - At("Ground").y, 0.5f, 0.05f) << "shut while it fell";
}

TEST_F(FullDrawers, LeaveToTheHandWhatItTakes) {
  spoon = &Piece("Spoon", {0, -3});
  spoon->dropType = DragObjectBase::DropType::Bounce;
  BoxCollider& ground = Box("Ground", {0, 0.4f}, {2, 0.2f}, "Surface", drawer.object());
  drawer.WallColliders = {&ground};
  drawer.StartState = State::Open;
  Control(Action::Toggle);
  Begin();
  Take("Spoon");
  Carry({0, 1});
  Release();
  Frames(2);
  drawer.OpenDrawer();  // open already: it still counts as moving
  Frames(3);
  EXPECT_TRUE(drawer.IsTransitioning());
  Take("Spoon");
  Carry({4, 2});
  Frames(5);
  EXPECT_NEAR(At("Spoon").x, 4, 0.3f) << "it follows the hand";
}

}  // namespace
