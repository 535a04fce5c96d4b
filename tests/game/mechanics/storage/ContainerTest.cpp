// Things go into boxes, rest there, travel along and come out again, by the player's own hand.
#include "game/events/GameEventManager.h"
#include "game/mechanics/storage/DraggableLidObject.h"
#include "game/mechanics/storage/NonContainablesIgnoreContainerSurfaces.h"
#include "game/objects/Draggables.h"
#include "game/objects/ObscureCollider.h"
#include "tests/OnEvent.h"
#include "tests/game/mechanics/storage/Pantry.h"

namespace {

struct Containers : Pantry {
  std::string story;  // where each thing has been, as it is told
  OnEvent<GameEvent_ObjectContainmentChanged> onChange{[this](GameEventData& data) {
    story +=
        data.LevelObject->object().name + (data.Container ? " in " + data.Container->object().name : " out") + "; ";
  }};

  std::vector<std::string> Contents(const Container& box) {
    std::vector<std::string> names;
    for (const auto& content : box.ContainedObjects())
      names.push_back(std::to_string(content.slotIndex) + " " + content.obj->object().name);
    return names;
  }
};
using Names = std::vector<std::string>;

TEST_F(Containers, WhatIsLetGoOverAnOpenBoxStandsInIt) {
  Container& box = Box("Box", {3, -2}, {0});
  ContainableObject& ball = Ball("Ball", {-3, -2.6f}, {&box});
  Begin();
  story.clear();
  Take(ball);
  Carry({3.2f, -1.4f});
  Frames(10);
  EXPECT_EQ(ball.Container(), nullptr) << "as long as it is held";
  Release();
  Wait(0.5f);
  EXPECT_EQ(story, "Ball out; Ball out; Ball in Box; ");
  EXPECT_EQ(ball.rigidbody, nullptr);
  EXPECT_FALSE(ball.isDropping);
  EXPECT_LT(Length(At(ball) - Vec2{3, -2.1f}), 0.01f) << "its picture stands on the slot";
  EXPECT_LT(ball.renderer->sortingOrder, box.renderer->sortingOrder);
  EXPECT_TRUE(box.IsFull());

  Put(ball, {-3, 0});
  EXPECT_EQ(story, "Ball out; Ball out; Ball in Box; Ball out; ");
  EXPECT_LT(Length(At(ball) - Vec2{-3, -2.6f}), 0.02f) << "it falls again";
  EXPECT_TRUE(box.Available());
}

TEST_F(Containers, RefuseWhatMayNotEnter) {
  Container& box = Box("Box", {3, -2}, {0});
  Container& other = Box("Other", {0, -2}, {0});
  DraggableLidObject& lid = *Shape("Lid", {-7, 0}, {1, 1}, "Object").object().Add<DraggableLidObject>();
  ContainableObject& ball = Ball("Ball", {-3, -2.6f}, {&box});
  ContainableObject& first = Ball("First", {-5, -2.6f}, {&box});
  SceneObject& cloth = Shape("Cloth", {3, -1.4f}, {3, 3}, "Ignore Raycast").object();
  cloth.Add<SpriteRenderer>()->sortingOrder = 900;
  cloth.SetActive(false);
  box.object().Add<ObscureCollider>()->obscuringObjects = {cloth.Get<Collider>()};
  Begin();
  struct Case {
    const char* what;
    std::function<void()> before, after;
  };
  for (const Case& c : std::vector<Case>{
           {"closed", [&] { box.Lid = &lid; }, [&] { box.Lid = nullptr; }},
           {"full", [&] { first.SetContained(&box, true, true); }, [&] { first.SetUncontained(); }},
           {"covered", [&] { cloth.SetActive(true); }, [&] { cloth.SetActive(false); }},
           {"not meant for it", [&] { ball.TargetContainers = {&other}; }, [&] { ball.TargetContainers = {&box}; }},
           {"drawn above it",
            [&] {
              ball.RequireHigherLayerOrder = true, box.renderer->sortingLayer = SortingLayer::Foreground,
              box.renderer->sortingOrder = 900, box.collider = box.TargetPlacementCollider;
            },
            [&] { ball.RequireHigherLayerOrder = false, box.renderer->sortingOrder = 0; }},
       }) {
    c.before();
    Frames(2);
    Put(ball, {3, -1.2f});
    EXPECT_FALSE(ball.InContainer()) << c.what;
    EXPECT_NEAR(At(ball).y, -2.6f, 0.02f) << c.what << ": it falls past";
    c.after();
    Frames(2);
    Put(ball, {-3, -2.6f});
  }
  Put(ball, {3, -1.2f});
  EXPECT_TRUE(ball.InContainer());
}

TEST_F(Containers, ChooseASlot) {
  struct Case {
    bool isOccupied;  // by one thing at a time
    int preferred;    // -1: none
    Names contents;   // of two that come one after the other, both nearest to the slot on the left
  };
  for (const Case& c : {Case{true, -1, {"0 First", "1 Second"}},
                        {false, -1, {"0 First", "0 Second"}},
                        {true, 2, {"0 First", "2 Second"}},
                        {true, 0, {"0 First", "1 Second"}}}) {
    Container& box = Box("Box", {3, -2}, {-1, 0, 1});
    box.MaxItems = 3;
    box.OccupySlots = c.isOccupied;
    ContainableObject &first = Ball("First", {-3, -2.6f}, {&box}), &second = Ball("Second", {-5, -2.6f}, {&box});
    if (c.preferred >= 0) second.PriorityTargetStates = {box.ContentTargetStates[c.preferred]};
    Begin();
    Put(first, {2, -1.4f});
    Put(second, {2, -1.2f});
    EXPECT_EQ(Contents(box), c.contents);
    for (Component* made : std::initializer_list<Component*>{&first, &second, &box}) DestroyNow(&made->object());
  }
}

TEST_F(Containers, LeaveOutsideWhatHasNoSlot) {
  Container& box = Box("Box", {3, -2}, {0});
  box.MaxItems = 0;
  box.OccupySlots = true;
  ContainableObject &first = Ball("First", {-3, -2.6f}, {&box}), &second = Ball("Second", {-5, -2.6f}, {&box});
  Begin();
  Put(first, {3, -1.4f});
  story.clear();
  Put(second, {3, -1.2f});
  EXPECT_EQ(story, "Second out; ") << "as it was taken";
  EXPECT_NEAR(At(second).y, -2.6f, 0.02f);
  ASSERT_FALSE(log.errors.empty());
  EXPECT_NE(log.errors[0].find("No container slot found for Second"), std::string::npos);
}

TEST_F(Containers, EachContentGlidesForItself) {
  Container& box = Box("Box", {3, -2}, {0});
  box.MaxItems = 3;
  box.FinePositionTime = 0.5f;
  ContainableObject* balls[] = {&Ball("A", {-3, -2.6f}, {&box}), &Ball("B", {-5, -2.6f}, {&box}),
                                &Ball("C", {-7, -2.6f}, {&box})};
  Begin();
  for (ContainableObject* ball : balls) ball->SetContained(&box, false, true);
  Frames(5);
  balls[0]->SetUncontained();
  Wait(1);
  EXPECT_GT(Length(At(*balls[0]) - Vec2{3, -2.1f}), 0.5f);
  for (ContainableObject* ball : {balls[1], balls[2]}) EXPECT_LT(Length(At(*ball) - Vec2{3, -2.1f}), 0.01f);
}

TEST_F(Containers, AreCarriedWithAllTheirContents) {
  Container& box = Box("Box", {3, -2}, {-1, 0, 1});
  box.MaxItems = 3;
  box.OccupySlots = true;
  ContainableObject &ball = Ball("Ball", {-3, -2.6f}, {&box}), &next = Ball("Next", {-5, -2.6f}, {&box});
  ball.StartContainer = &box;
  Begin();
  EXPECT_EQ(Contents(box), Names{"0 Ball"});
  Take(box);
  Carry({-3, 1});
  EXPECT_LT(Length(At(ball) - At(box) - Vec2{-1, -0.1f}), 0.01f);
  EXPECT_EQ(ball.object().Layer(), LayerName("IsBeingHeld"));
  EXPECT_EQ(ball.renderer->sortingOrder, box.renderer->sortingOrder - 1);
  EXPECT_FALSE(box.TargetPlacementCollider->IsEnabled());
  Release();
  Frames(2);
  EXPECT_EQ(ball.object().Layer(), LayerName("Object"));
  Put(next, {-3, 1.6f});
  EXPECT_EQ(Contents(box), (Names{"0 Ball", "1 Next"}));
}

TEST_F(Containers, GiveThePlaceOfWhatHasGone) {
  Container& box = Box("Box", {3, -2}, {0});
  ContainableObject &first = Ball("First", {-3, -2.6f}, {&box}), &second = Ball("Second", {-5, -2.6f}, {&box});
  first.StartContainer = &box;
  Begin();
  EXPECT_FALSE(box.Available());
  DestroyAtFrameEnd(&first.object());
  Frames();
  Put(second, {3, -1.4f});
  EXPECT_EQ(Contents(box), Names{"0 Second"});
}

TEST_F(Containers, DrawTheirContentsInOrder) {
  using Sort = Container::SortLayer;
  Container& box = Box("Box", {3, -2}, {-1, 0, 1});
  box.MaxItems = 3;
  box.renderer = box.object().Get<SpriteRenderer>();
  box.renderer->sortingOrder = 10;
  ContainableObject& ball = Ball("Ball", {-3, -2.6f}, {&box});
  ball.StartContainer = &box;
  ball.PriorityTargetStates = {box.ContentTargetStates[1]};
  Begin();
  struct Case {
    Sort sort;
    float slotDepth;
    int order;
  };
  for (const Case& c : {Case{Sort::Behind, 0, 9},
                        {Sort::InFront, 0, 12},
                        {Sort::UseSlotZ, 2.5f, 12},
                        {Sort::UseSlotZ, 3.5f, 14},
                        {Sort::UseSlotZ, -2.5f, 8},
                        {Sort::Ordered, 0, 1},
                        {Sort::OrderReversed, 0, 2}}) {
    box.ContainedObjsSort = c.sort;
    box.ContentTargetStates[1]->SetLocalPosition({0, 0, c.slotDepth});
    Frames();
    EXPECT_EQ(ball.renderer->sortingOrder, c.order) << static_cast<int>(c.sort) << " at " << c.slotDepth;
    EXPECT_EQ(ball.renderer->sortingLayer, box.renderer->sortingLayer);
  }
}

TEST_F(Containers, LetThingsBobUntilTheyAreTaken) {
  Container& box = Box("Bowl", {3, -2}, {0});
  box.MediumBouyancy = {.bobCount = 3, .bobDist = 0.2f, .bobTime = 0.5f};
  ContainableObject& ball = Ball("Ball", {-3, -2.6f}, {&box});
  ball.StartContainer = &box;
  Begin();
  for (float reach : {0.2f, 0.1f, 0.05f}) {
    float highest = -10;
    for (int i = 0; i < 30; ++i, Frames()) highest = std::max(highest, At(ball).y);
    EXPECT_NEAR(highest, -2.1f + reach, 0.01f);
  }
  EXPECT_NEAR(At(ball).y, -2.1f, 0.03f);
}

TEST_F(Containers, KeepForGoodWhatIsNotToBeTakenOut) {
  Container& box = Box("Box", {3, -2}, {0});
  ContainableObject& ball = Ball("Ball", {-3, -2.6f}, {&box});
  ball.DeactivateWhenContained = true;
  Begin();
  Put(ball, {3, -1.4f});
  EXPECT_TRUE(ball.InContainer());
  PressAt(PixelOf("Ball"));
  EXPECT_EQ(Held(), "nothing");
}

// ---- Lids

struct Lids : Containers {
  Container& box = Box("Box", {3, -2}, {0});
  DraggableLidObject& lid = *Shape("Lid", {-3, 2}, {1, 0.5f}, "Object").object().Add<DraggableLidObject>();

  Lids() {
    auto& place = Shape("Lid Place", {3, -1}, {1, 1}, "Ignore Raycast");
    place.SetTrigger(true);
    auto& closing = *room->Add<Draggables>();
    closing.doPassiveDetection = true;  // it may come by itself
    closing.dragObjects->push_back(&lid);
    closing.targetGroups = {&place.object()};
    box.Lid = &lid;
    lid.targets->push_back(&place);
    lid.snapOnTarget = lid.allowReplacement = true;
    lid.snapEvent = DragObject::SnapType::Drop;
    lid.snapSpeed = 0.1f;
    lid.pickupTiltRandom = false;
  }
};

TEST_F(Lids, AreOpenFromTheirLiftingToTheirPlacing) {
  ContainableObject& ball = Ball("Ball", {-5, -2.6f}, {&box});
  Begin();
  Put(ball, {3, -1});
  EXPECT_FALSE(ball.InContainer()) << "a lid is closed until it is first taken";
  Put(ball, {-5, -2.6f});
  Put(lid, {-3, 3});
  EXPECT_TRUE(box.IsOpen());
  Put(ball, {3, -1});
  EXPECT_TRUE(ball.InContainer());
  Put(lid, {3, -1});
  EXPECT_TRUE(box.IsClosed());
  Take(lid);
  EXPECT_TRUE(box.IsOpen());
}

TEST_F(Lids, CloseByThemselvesOnAFullBox) {
  ContainableObject& ball = Ball("Ball", {-5, -2.6f}, {&box});
  box.CloseOnFilled = true;
  lid.snapEvent = DragObject::SnapType::Hover;
  Begin();
  Put(lid, {-3, 3});
  Put(ball, {3, -1});
  EXPECT_TRUE(ball.InContainer());
  EXPECT_TRUE(box.IsClosed());
  EXPECT_EQ(At(lid), (Vec2{3, -1}));
}

// ---- What is no content

TEST_F(Containers, LetOtherThingsFallThroughTheirWalls) {
  Container& box = Box("Box", {3, -2}, {0});
  Shape("Rim", {0, 1}, {2, 0.2f}, "Surface", &box.object());
  auto& jar = *Shape("Jar", {3, 2}, {0.8f, 0.8f}, "Object").object().Add<Rigidbody>();
  box.collider = box.TargetPlacementCollider;
  DestroyNow(box.object().Get<Collider>());
  Begin();
  room->Add<NonContainablesIgnoreContainerSurfaces>();
  Wait(2);
  EXPECT_NEAR(At(jar).y, -2.6f, 0.02f);
}

// ---- When they are full

struct FullBoxes : Pantry {
  Container &left = Box("Left", {-1, -2}, {0}), &right = Box("Right", {3, -2}, {0});
  ContainableObject &ball = Ball("Ball", {-4, -2.6f}, {&left, &right}), &stone = Ball("Stone", {-6, -2.6f}, {&left});

  FullBoxes() {
    stone.StartContainer = &left;
    ball.Swaps = ContainableObject::SwapType::Content;
  }
};

TEST_F(FullBoxes, AreNotEntered) {
  ball.Swaps = ContainableObject::SwapType::None;
  Begin();
  Put(ball, {-1, -2.1f});
  EXPECT_EQ(stone.Container(), &left);
  EXPECT_FALSE(ball.InContainer());
}

TEST_F(FullBoxes, KeepWhatIsStowedAway) {
  stone.DeactivateWhenContained = true;
  Begin();
  Put(ball, {-1, -2.1f});
  EXPECT_EQ(stone.Container(), &left);
  EXPECT_EQ(ball.Container(), nullptr);
}

TEST_F(FullBoxes, KeepWhatIsLetGoInside) {
  Begin();
  Wait(0.5f);
  const Vec2 seat = At(stone);
  stone.DropObject(false);  // as the cat does
  Wait(1);
  EXPECT_EQ(stone.Container(), &left);
  EXPECT_LT(Length(At(stone) - seat), 0.01f) << At(stone).x << ", " << At(stone).y;
}

TEST_F(FullBoxes, SendNothingWhereItMayNotGo) {
  ball.StartContainer = &right;
  stone.ContainedLayer = "Surface";
  Begin();
  Put(ball, {-1, -2.1f});
  EXPECT_EQ(ball.Container(), &left);
  EXPECT_EQ(stone.Container(), nullptr);
  EXPECT_EQ(stone.object().Layer(), LayerName("Object")) << "as it lay before";
}

}  // namespace
