// What is pulled along a track, and the doors that make use of it.
#include <random>

#include "engine/animation/Animator.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/storage/AnimScrubbables.h"
#include "game/mechanics/storage/Cupboard.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "tests/game/objects/Tray.h"

namespace {

// ---- Along a track

struct Track : Tray {
  // Its handle can be pulled from (-4, y) to (4, y).
  template <class Kind = AnimScrubObject> Kind& Pulled(const std::string& name, float y) {
    DragObject& handle = Piece((name + " Handle").c_str(), {-4, y});
    handle.object().SetLayer("IgnoreCollisions");
    handle.lockAxis = DragAxis::X;
    handle.pickupTiltSpeed = handle.pickupGrowScale = 0;
    handle.allowOffscreen = true;
    SceneObject& whole = *NewObject(name, tray);
    auto& pulled = *whole.Add<Kind>();
    pulled.animationToScrub = whole.Add<Animator>();
    pulled.objectToReference = &handle;
    pulled.start = &Marker("Start", {-4, y});
    pulled.end = &Marker("End", {4, y});
    return pulled;
  }
  SceneObject& Marker(const char* name, Vec2 at) {
    SceneObject& marker = *NewObject(name, tray);
    marker.SetLocalPosition(Vec3(at));
    return marker;
  }
};

TEST_F(Track, AHandleThatIsLetGo) {
  struct Case {
    const char* what;
    float pulledTo;
    std::function<void(AnimScrubObject&)> change;
    float endsAt;
    bool isPlaced;
  };
  auto hasTarget = [](float at, bool resets) {
    return [=](AnimScrubObject& pulled) {
      pulled.detectPlacementTarget = true;
      pulled.targetPosNormalized = at;
      pulled.resetScrub = resets;
      pulled.scrubResetSpeed = 0.2f;
    };
  };
  auto thresholds = [](AnimScrubObject& pulled) { pulled.ScrubThreshold = {0.2f, 0.8f}; };
  for (const Case& c :
       std::vector<Case>{{"it stays", 1, [](AnimScrubObject&) {}, 1, false},
                         {"beyond the end", 6, [](AnimScrubObject&) {}, 4, false},
                         {"near the start", -2.8f, thresholds, -4, false},
                         {"near the end", 2.8f, thresholds, 4, false},
                         {"off its target", 1, hasTarget(1, false), 1, false},
                         {"off its target, it slides back", 1, hasTarget(1, true), -4, false},
                         {"in its target, which is not the end", 0.7f, hasTarget(0.5f, true), 4, true}}) {
    Clear();
    auto& pulled = Pulled("Blind", 0);
    c.change(pulled);
    Begin();
    Put("Blind Handle", {c.pulledTo, 1});
    Frames(20);
    EXPECT_NEAR(At("Blind Handle").x, c.endsAt, 0.01f) << c.what;
    EXPECT_NEAR(pulled.ScrubPercent(), (c.endsAt + 4) / 8, 0.01f) << c.what;
    EXPECT_EQ(pulled.Placed(), c.isPlaced) << c.what;
  }
}

TEST_F(Track, AllHaveToBeInPlace) {
  auto& puzzle = *tray->Add<AnimScrubbables>();
  for (const char* name : {"Blind", "Curtain"}) {
    auto& pulled = Pulled(name, puzzle.scrubObjects->size());
    pulled.detectPlacementTarget = true;
    puzzle.scrubObjects->push_back(&pulled);
  }
  Begin();
  Put("Blind Handle", {4, 0});
  EXPECT_FALSE(puzzle.IsSolved);
  Put("Curtain Handle", {4, 1});
  EXPECT_TRUE(puzzle.IsSolved);
  Take("Blind Handle");
  EXPECT_FALSE(puzzle.IsSolved);
}

// ---- Behind a door

// Two compartments above each other, from x -4 to 0. Their doors close to the left and stand open at 4.
struct Cabinet : Track {
  using State = CupboardCompartment::DoorState;
  Ref<Cupboard> cupboard;
  Ref<CupboardCompartment> upper, lower;

  Cabinet() { Build(); }
  void Build() {
    Clear();
    cupboard = tray->Add<Cupboard>();
    upper = &Compartment("Upper", 1.5f);
    lower = &Compartment("Lower", -1.5f);
  }
  CupboardCompartment& Compartment(const char* name, float y) {
    auto& compartment = Pulled<CupboardCompartment>(name, y);
    compartment.Inside = &Box("Inside", {-2, y}, {4, 2}, "Ignore Raycast", *tray);
    compartment.Inside->object().Add<SortingGroup>()->sortingOrder = 10;
    compartment.CompartmentDoor = true;
    compartment.doorRenderer = compartment.Door()->object().Add<SpriteRenderer>();
    compartment.DoorSwingDirection = CupboardCompartment::DoorSwingType::Right;
    compartment.DoorSpeed = 0.4f;
    cupboard->Compartments.push_back(&compartment);
    return compartment;
  }
  DragObject& Cup(const char* name, Vec2 at) {
    DragObject& cup = Piece(name, at);
    cupboard->CupboardObjects.push_back(&cup);
    return cup;
  }
  void Tap(const char* name) {
    PressAt(PixelOf(name));
    hand.MoveMouse(PixelOf(name) + Vec2{3, 2});  // no hand is quite still
    Frames(3);
    Release();
  }
};

TEST_F(Cabinet, WhatLiesBehindAClosedDoorCantBeTouched) {
  DragObject &inside = Cup("Inside Cup", {-2, 1.5f}), &beside = Cup("Lower Cup", {-2, -1.5f});
  Begin();
  EXPECT_TRUE(upper->ContainsObject(inside) && lower->ContainsObject(beside));
  Tap("Upper Handle");
  Wait(0.5f);
  EXPECT_EQ(upper->CurrentState, State::Closed);
  EXPECT_NEAR(At("Upper Handle").x, -4, 0.01f);
  EXPECT_FALSE(inside.Interactable());
  EXPECT_TRUE(beside.Interactable());

  Put("Upper Handle", {2, 1.5f});
  EXPECT_EQ(upper->CurrentState, State::Open) << "as far as it is pulled";
  EXPECT_NEAR(At("Upper Handle").x, 2, 0.01f);
  EXPECT_TRUE(inside.Interactable());
  Put("Upper Handle", {-4, 1.5f});
  EXPECT_EQ(upper->CurrentState, State::Closed);
  upper->RemoveObject(inside);
  EXPECT_TRUE(inside.Interactable()) << "nothing stays shut in by mistake";
}

TEST_F(Cabinet, ALockedDoorStaysWhereItIs) {
  upper->CurrentState = State::Locked;
  Begin();
  EXPECT_NEAR(At("Upper Handle").x, -4, 0.01f);
  Tap("Upper Handle");
  Wait(0.5f);
  EXPECT_NEAR(At("Upper Handle").x, -4, 0.01f);
  Take("Upper Handle");
  for (float x = -4; x < 4; x += 0.5f) {
    Carry({x, 1.5f});
    EXPECT_NEAR(At("Upper Handle").x, -4, 0.01f);
  }
  EXPECT_EQ(upper->CurrentState, State::Locked);
}

TEST_F(Cabinet, ADoorKnocksAgainstWhatSticksOut) {
  for (bool isPulled : {false, true}) {
    Build();
    Cup("Cup", {-2, 0.7f});  // to -1.6, and out at the bottom
    Begin();
    if (isPulled) {
      Take("Upper Handle");
      for (float x = 4; x > -4; x -= 0.7f) Carry({x, 1.5f});
      EXPECT_EQ(Held(), "nothing") << "it has left the hand";
    } else {
      Tap("Upper Handle");
    }
    float nearest = 4;
    for (int i = 0; i < 60; ++i) {
      Frames();
      nearest = std::min(nearest, At("Upper Handle").x);
      EXPECT_GT(At("Upper Handle").x, -1.61f);
    }
    if (!isPulled) EXPECT_NEAR(nearest, -1.6f, 0.1f);
    EXPECT_NEAR(At("Upper Handle").x, 4, 0.01f) << "it swings open again";
    EXPECT_EQ(upper->CurrentState, State::Open);
    EXPECT_EQ(upper->DoorRenderer()->sortingOrder, upper->DoorSortOrder());
    if (isPulled) Release();
    Put("Cup", {-2, 1.5f});
    Tap("Upper Handle");
    Wait(0.5f);
    EXPECT_EQ(upper->CurrentState, State::Closed);
  }
}

TEST_F(Cabinet, OneDoorAtATime) {
  cupboard->AllowOneDoorAtATime = true;
  Begin();
  Tap("Upper Handle");
  Tap("Lower Handle");
  EXPECT_EQ(upper->CurrentState, State::Closed);
  EXPECT_EQ(lower->CurrentState, State::Open);
  TheTweens.CancelAll(upper->object());  // whoever does that: nothing stays locked
  Tap("Lower Handle");
  EXPECT_EQ(lower->CurrentState, State::Closed);
}

TEST_F(Cabinet, WhatIsShutInWithItsCompartment) {
  lower->ParentCompartments = {upper};
  DragObject& cup = Cup("Cup", {-2, -1.5f});
  Begin();
  Tap("Upper Handle");
  Wait(0.5f);
  EXPECT_FALSE(lower->Open() || cup.Interactable());
  Tap("Upper Handle");
  Wait(0.5f);
  EXPECT_TRUE(lower->Open() && cup.Interactable());
}

TEST_F(Cabinet, TargetsBehindAClosedDoorCantBeUsed) {
  DragObject &inside = Cup("Inside Cup", {-2, 1.5f}), &outside = Cup("Outside Cup", {2, 0});
  BoxCollider &nested = Slot("Nested", {-2, 1.5f}, Group("Slots")), &free = Slot("Free", {2, 0}, Group("More"));
  upper->NestedTargets = {&nested};
  Begin();
  EXPECT_TRUE(cupboard->PermitTargetDetection(outside, nested));
  Tap("Upper Handle");
  EXPECT_FALSE(cupboard->PermitTargetDetection(inside, nested));
  EXPECT_TRUE(cupboard->PermitTargetDetection(outside, free));
  cupboard->AlwaysDetectTargetsIfContained = true;
  EXPECT_TRUE(cupboard->PermitTargetDetection(inside, nested));
  EXPECT_FALSE(cupboard->PermitTargetDetection(outside, nested));
}

// However it is pulled, a door never leaves its track, trembles or stays half-way between two states.
TEST_F(Cabinet, WildPulls) {
  for (int round = 1; round <= 8; ++round) {
    Build();
    upper->detectPlacementTarget = upper->resetScrub = round % 2;
    DragObject& cup = Cup("Cup", {-2, round % 4 < 2 ? 1.5f : 0.8f});
    Begin();
    std::minstd_rand random(round);
    auto upTo = [&](int most) { return static_cast<int>(random() % (most + 1)); };
    for (int i = 0; i < 60; ++i) {
      PressAt(PixelOf("Upper Handle"));
      for (int moves = upTo(3); moves > 0; --moves) {
        hand.MoveMouse(OnScreen({upTo(16) - 8.0f, upTo(8) - 4.0f}));
        Frames(1 + upTo(8));
        EXPECT_NEAR(At("Upper Handle").y, 1.5f, 0.001f);
      }
      if (Held() == "Upper Handle") {  // with a hand that rests, it rests
        Frames(2);
        const Vec2 place = At("Upper Handle");
        Frames(5);
        EXPECT_EQ(At("Upper Handle"), place);
      }
      Release();
      Frames(upTo(40));
    }
    Wait(3);
    const float x = At("Upper Handle").x;
    SCOPED_TRACE("round " + std::to_string(round) + ", at " + std::to_string(x));
    EXPECT_TRUE(x > -4.01f && x < 4.01f);
    EXPECT_EQ(upper->CurrentState, x < -3.99f ? State::Closed : State::Open);
    EXPECT_EQ(cup.Interactable(), upper->Open() || !upper->ContainsObject(cup));
    EXPECT_FALSE(cupboard->DoorIsActive());
  }
}

TEST_F(Cabinet, WhatWasPlacedForGoodStaysSo) {
  BoxCollider& nested = Slot("Nested", {-2, 1.5f}, Group("Slots"));
  upper->NestedTargets = {&nested};
  DragObject& cup = Cup("Cup", {2, 0});
  cup.targets = std::vector<Ref<Collider>>{&nested};
  cup.allowReplacement = false;
  Begin();
  Put("Cup", {-2, 1.5f});
  Frames(10);
  EXPECT_TRUE(cup.Placed());
  EXPECT_FALSE(cup.TakesInput()) << "control: placed for good";
  EXPECT_TRUE(upper->ContainsObject(cup));
  Tap("Upper Handle");
  Wait(0.5f);
  Tap("Upper Handle");
  Wait(0.5f);
  EXPECT_EQ(upper->CurrentState, State::Open);
  EXPECT_FALSE(cup.TakesInput()) << "still";
}

TEST_F(Cabinet, NothingStandsOnAShelfTooNarrowForIt) {
  cupboard->ObjectsIgnoreNarrowShelves = true;
  BoxCollider& shelf = Box("Shelf", {-2, 0.6f}, {0.5f, 0.2f}, "Surface", *tray);
  cupboard->Shelves = {&shelf};
  upper->Shelves = {&shelf};
  DragObject& cup = Cup("Cup", {2, -3});
  Begin();
  Put("Cup", {-2, 1.5f});
  EXPECT_FALSE(upper->ContainsObject(cup)) << "it is wider than the shelf";
  Put("Cup", {-2, -1.5f});
  EXPECT_TRUE(lower->ContainsObject(cup));
}

TEST_F(Cabinet, TouchingAShelfIsEnough) {
  Build();
  cupboard->detectionType = Cupboard::DetectionType::ShelfCollision;
  cupboard->DoPassiveDetection = false;
  BoxCollider& shelf = Box("Shelf", {-2, 0.4f}, {4, 0.2f}, "Surface", *tray);
  cupboard->Shelves = {&shelf};
  upper->Shelves = {&shelf};
  DragObject& cup = Cup("Cup", {5, 3});
  cup.object().Add<Rigidbody>()->SetConstraints(FreezeRotation);
  cup.dropType = DragObjectBase::DropType::Physics;
  Begin();
  Wait(1);
  Take("Cup");
  Carry({-2, 3.2f});
  Release();
  EXPECT_FALSE(upper->ContainsObject(cup));
  Wait(2);
  EXPECT_TRUE(upper->ContainsObject(cup));
}

TEST_F(Cabinet, EachKindOfDoorHasItsOwnWayToMove) {
  using Kind = CupboardCompartment::OpenCloseType;
  for (Kind kind : {Kind::Default, Kind::Drag, Kind::Toggle, Kind::Auto}) {
    SCOPED_TRACE(static_cast<int>(kind));
    Build();
    upper->InteractionType = kind;
    Begin();
    Tap("Upper Handle");
    Wait(0.6f);
    const bool byClick = kind == Kind::Default || kind == Kind::Toggle;
    EXPECT_EQ(upper->CurrentState == State::Closed, byClick);
    EXPECT_NEAR(At("Upper Handle").x, byClick ? -4 : 4, 0.01f);
    if (byClick) upper->ToggleDoorState();
    Wait(0.6f);
    EXPECT_EQ(upper->CurrentState, State::Open);
    PressAt(PixelOf("Upper Handle"));
    for (float x = 4; x > -4.2f; x -= 0.5f) Carry({x, 1.5f});
    Release();
    Wait(0.6f);
    EXPECT_EQ(upper->CurrentState == State::Closed, kind != Kind::Auto);
    EXPECT_NEAR(At("Upper Handle").x, kind != Kind::Auto ? -4 : 4, 0.01f);
  }
}

}  // namespace
