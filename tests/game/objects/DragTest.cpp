// Things are taken, carried and let go by the player's own hand.
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/bodies/PhysicsSurfaceTopdown.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/interludes/cat/CatGrab.h"
#include "game/mechanics/storage/Container.h"
#include "game/objects/DragObjectLocal.h"
#include "tests/OnEvent.h"
#include "tests/game/input/Table.h"

namespace {

using Drop = DragObjectBase::DropType;

// The table with a shelf across it, at whose top y is -2.
struct Dragging : Table {
  std::string story;
  int landings = 0;
  OnEvent<GameEvent_ObjectPickedUp> onPickup{[this](GameEventData&) { story += "taken "; }};
  OnEvent<GameEvent_ObjectDropped> onDrop{[this](GameEventData&) { story += "dropped "; }};
  OnEvent<GameEvent_ObjectDropComplete> onRest{[this](GameEventData&) { story += "settled "; }};
  OnEvent<GameEvent_ObjectSurfaceCollision> onLanding{[this](GameEventData&) { ++landings; }};

  Dragging() {
    for (const char* name : {"Book", "Lid", "Pot", "Bell", "Toy", "Switch", "Ball"}) DestroyAtFrameEnd(&Thing(name));
    Area("Shelf", {0, -2.5f}, {30, 1}, "Surface").SetTrigger(false);
  }

  BoxCollider& Area(const char* name, Vec2 at, Vec2 size, LayerName layer = "Ignore Raycast") {
    SceneObject& area = *NewObject(name, LevelInterface::Active()->LevelTransform());
    area.SetPosition(at);
    area.SetLayer(layer);
    auto* box = area.Add<BoxCollider>();
    box->SetSize(size);
    box->SetTrigger(true);
    return *box;
  }

  // A thing of one unit that the hand doesn't tilt.
  template <class Kind = DragObject> Kind& Make(const char* name, Vec2 at, Drop drop = Drop::None) {
    SceneObject& object = Area(name, at, {1, 1}, "Object").object();
    object.Get<Collider>()->SetTrigger(false);
    object.Add<SpriteRenderer>();
    if (drop == Drop::Physics) object.Add<Rigidbody>();
    auto& made = *object.Add<Kind>();
    made.dropType = drop;
    made.pickupTiltRandom = false;
    made.pickupGrowScale = 0;
    return made;
  }

  void Take(const DragObjectBase& thing, Vec2 grip = {}) {
    PressAt(OnScreen(thing.object().Position().xy() + grip));
    ASSERT_EQ(Held(), thing.object().name);
  }
  void Carry(Vec2 to) {
    hand.MoveMouse(OnScreen(to));
    Frames();
  }
  void Drag(const DragObjectBase& thing, Vec2 to) {
    Take(thing);
    Carry(to);
    Release();
  }
  static Vec2 At(const Component& thing) { return thing.object().Position().xy(); }
};

// ---- Letting go

TEST_F(Dragging, EachKindOfDropEndsInItsOwnWay) {
  struct Case {
    Drop drop;
    Vec2 end;  // of what is let go at (2, 2)
    bool isActive;
    float seconds;
  };
  for (const Case& c : {Case{Drop::None, {2, 2}, true, 0},
                        {Drop::Fall, {2, -9}, true, 0.5f},
                        {Drop::Float, {2, -10}, false, 0.5f},
                        {Drop::Bounce, {2, -1.5f}, true, 0.5f},
                        {Drop::Physics, {2, -1.5f}, true, 0.8f}}) {
    SCOPED_TRACE(static_cast<int>(c.drop));
    DragObject& thing = Make("Thing", {-3, 1}, c.drop);
    thing.allowOffscreen = true;
    thing.floatVariation = 0;
    Frames();
    story.clear();
    Drag(thing, {2, 2});
    EXPECT_EQ(thing.isDropping, c.drop != Drop::None);
    Frames(static_cast<int>(c.seconds * 60) + 4);
    EXPECT_EQ(story, "taken dropped settled ");
    EXPECT_LT(Length(At(thing) - c.end), 0.02f) << At(thing).x << ", " << At(thing).y;
    EXPECT_EQ(thing.object().IsActive(), c.isActive);
    DestroyNow(&thing.object());
  }
}

TEST_F(Dragging, ABouncingThingPassesTheFloorOfItsOwnBox) {
  Container& box = Make<Container>("Box", {0, 3});
  BoxCollider& floor = Area("Floor", {0, 0}, {3, 0.2f}, "Surface");
  DragObject& thing = Make("Thing", {0, 2}, Drop::Bounce);
  floor.object().SetParent(&box.object());
  Frames();
  Drag(thing, {0.2f, 1.5f});
  Frames(35);
  EXPECT_NEAR(At(thing).y, 0.6f, 0.01f);
  thing.object().SetParent(&box.object());
  Drag(thing, {0.2f, 1.5f});
  Frames(35);
  EXPECT_NEAR(At(thing).y, -1.5f, 0.01f);
}

TEST_F(Dragging, ABouncingThingLandsOnItsLowestSide) {
  DragObject& book = Make("Book", {0, 1}, Drop::Bounce);
  auto& box = static_cast<BoxCollider&>(*book.collider);
  box.SetSize({0.5f, 2});
  box.SetOffset({0.1f, 0});
  book.object().SetRotation(90);
  book.pickupAngles = {70};
  Frames();
  Drag(book, {1, 1});
  Frames(35);
  EXPECT_NEAR(box.WorldBounds().Min().y, -2, 0.001f);
  EXPECT_NEAR(book.object().Rotation(), 90, 0.001f);
}

TEST_F(Dragging, ABookStraightensWithoutTurningTheLongWayRound) {
  for (Drop drop : {Drop::Bounce, Drop::None}) {
    DragObject& book = Make("Book", {0, 1}, drop);
    book.removeTilt = drop == Drop::None;
    book.pickupTiltSpeed = 0;
    Frames();
    book.object().SetRotation(-5);
    Drag(book, {1, 1});
    for (int i = 0; i < 40; ++i, Frames()) EXPECT_GT(std::cos(book.object().Rotation() * kPi / 180), 0.99f);
    EXPECT_NEAR(ShorterTurn(book.object().Rotation(), 0), 0, 1e-3f);
    DestroyNow(&book.object());
  }
}

TEST_F(Dragging, ThingsMakeRoomForEachOther) {
  Make("Pot", {0, 1});
  DragObject& cup = Make("Cup", {3, 1});
  cup.preventObjOverlap = true;
  cup.object().SetRotation(180);
  cup.pickupAngles = {180};
  Frames();
  Drag(cup, {0.4f, 1});
  Frames(60);
  EXPECT_GT(At(cup).x, 0.99f) << "away from the pot, however it is turned";
  EXPECT_LT(At(cup).x, 1.3f);
}

TEST_F(Dragging, AThingHiddenWhileItMakesRoomCanBeTakenAgain) {
  Make("Pot", {0, 1});
  DragObject& cup = Make("Cup", {3, 1});
  cup.rigidbody = cup.object().Add<Rigidbody>();
  cup.preventObjOverlap = true;
  Frames();
  Drag(cup, {0.4f, 1});
  EXPECT_FALSE(cup.rigidbody->IsSimulated());
  cup.object().SetActive(false);
  cup.object().SetActive(true);
  EXPECT_TRUE(cup.rigidbody->IsSimulated());
}

TEST_F(Dragging, WhatDoesNotFitGoesBack) {
  Area("Left", {-1.4f, 1}, {2, 4}, "Background");
  Area("Right", {1.4f, 1}, {2, 4}, "Background");
  Area("Back", {0, 2.5f}, {4, 2}, "Background");
  DragObject& thing = Make("Thing", {-5, 1});
  thing.attemptFitInSmallSpace = thing.returnToPickupPosOnFailure = true;
  Frames();
  Drag(thing, {0, 1.2f});
  EXPECT_FALSE(thing.Interactable());
  Frames(15);
  EXPECT_EQ(At(thing), (Vec2{-5, 1}));
  EXPECT_TRUE(thing.Interactable());

  thing.snapOnTarget = true;
  Drag(thing, {0, 1.2f});
  thing.Snap({-3, 1}, true);
  Frames(70);
  EXPECT_EQ(At(thing), (Vec2{-3, 1}));
  EXPECT_TRUE(thing.Interactable()) << "though it was caught on its way";
}

// ---- Under physics

TEST_F(Dragging, AJarLetGoOnTheShelfHasLanded) {
  DragObject& jar = Make("Jar", {0, -1.5f}, Drop::Physics);
  Frames(60);
  Take(jar);
  Carry({1, -1.5f});
  Release();
  Frames(10);
  EXPECT_FALSE(jar.isDropping);
  EXPECT_EQ(story, "taken dropped settled ");
}

TEST_F(Dragging, AJarCanBeCaughtInTheAir) {
  DragObject& jar = Make("Jar", {0, 3}, Drop::Physics);
  jar.allowOffscreen = true;
  Frames();
  Drag(jar, {1, 4});
  Frames(12);
  EXPECT_LT(At(jar).y, 3.9f);
  EXPECT_GT(At(jar).y, 3);
  Take(jar);
  Vec2 grip = At(jar) - cursor().cursorWorldPos;
  for (Vec2 to : {Vec2{2, 3}, {-4, 1}, {-4, 1}}) {
    Carry(to);
    EXPECT_LT(Length(At(jar) - cursor().cursorWorldPos - grip), 0.005f) << "in the very frame";
  }
  Release();
  Frames(90);
  EXPECT_NEAR(At(jar).y, -1.5f, 0.02f) << "its body is awake again";
  EXPECT_NEAR(At(jar).x, -4, 0.1f);
}

TEST_F(Dragging, AFrozenBodyThawsWhereItIs) {
  DragObject& jar = Make("Jar", {0, -1.5f}, Drop::Physics);
  Frames();
  jar.object().SetPosition({-5, 2});
  jar.rigidbody->SetVelocity({3, 0});
  jar.FreezeRigidbody(true, false);
  Frames(5);
  EXPECT_EQ(At(jar), (Vec2{-5, 2}));
  Take(jar);
  Frames();
  EXPECT_EQ(At(jar), (Vec2{-5, 2}));
  Release();
  Frames(90);
  EXPECT_LT(Length(At(jar) - Vec2{-5, -1.5f}), 0.02f);
}

TEST_F(Dragging, WhatIsFlungAwayComesBack) {
  DragObject& jar = Make("Jar", {2, 0}, Drop::Physics);
  Frames();
  for (bool hasPoint : {false, true}) {
    if (hasPoint) jar.resetPoints = {&Area("Return", {-3, 1}, {1, 1}).object()};
    jar.object().SetPosition({2, 4, -7});
    jar.rigidbody->SetVelocity({0, 70});
    Frames(4);
    EXPECT_GT(At(jar).y, hasPoint ? 0.5f : 5);
    Frames(180);
    EXPECT_LT(Length(At(jar) - Vec2{hasPoint ? -3.0f : 0.0f, -1.5f}), 0.02f) << At(jar).x << ", " << At(jar).y;
    EXPECT_EQ(jar.object().Position().z, -7);
  }
}

TEST_F(Dragging, WhatLeavesTheViewIsSoonBack) {
  struct Case {
    Vec2 from, velocity;
  };
  for (const Case& c : {Case{{2, -3.8f}, {}}, {{8, 1}, {20, 3}}, {{-8, 1}, {-20, 3}}}) {
    DragObject& jar = Make("Jar", {2, 0}, Drop::Physics);
    Frames();
    jar.object().SetPosition(c.from);
    jar.rigidbody->SetVelocity(c.velocity);
    float farthest = 0;
    for (int i = 0; i < 180; ++i, Frames()) farthest = std::max(farthest, Length(At(jar)));
    EXPECT_LT(farthest, 11);
    EXPECT_NEAR(At(jar).y, -1.5f, 0.02f);
    DestroyNow(&jar.object());
  }
}

TEST_F(Dragging, ASqueezedJarStandsStillUntilItIsFreed) {
  for (const char* by : {"another that hits it", "the end of what held it", "the hand"}) {
    SCOPED_TRACE(by);
    DragObject& jar = Make("Jar", {0, -1.5f}, Drop::Physics);
    jar.doAntiJitter = true;
    DragObject& other = Make("Other", {4, -1.5f}, Drop::Physics);
    BoxCollider &left = Area("Left", {-1, -1.4f}, {1, 1}, "Surface"),
                &right = Area("Right", {0.97f, -1.4f}, {1, 1}, "Surface");
    for (BoxCollider* side : {&left, &right}) side->SetTrigger(false);
    for (int i = 0; i < 12; ++i) {
      EXPECT_FALSE(jar.IsFrozen() && i < 5);
      right.object().SetRotation(i % 2 * 3);
      Frames();
    }
    EXPECT_TRUE(jar.IsFrozen());
    Frames(40);
    if (*by == 'a') other.object().SetPosition({-0.2f, 0});
    else if (*by == 't') right.SetEnabled(false);
    else Drag(jar, {-4, 1});
    bool wasFreed = false;
    for (int i = 0; i < 90; ++i, Frames()) wasFreed |= !jar.IsFrozen();
    EXPECT_TRUE(wasFreed);
    EXPECT_NEAR(At(jar).y, -1.5f, 0.05f);
    for (Component* made : std::initializer_list<Component*>{&jar, &other, &left, &right}) DestroyNow(&made->object());
  }
}

TEST_F(Dragging, OneOfManyKnocksIsHeard) {
  DragObject& jar = Make("Jar", {0, 0}, Drop::Physics);
  Frames(50);
  auto hop = [&](int frames) {
    jar.object().SetPosition({0, -1.3f});
    Frames(frames);
  };
  landings = 0;
  hop(30);
  hop(30);
  EXPECT_EQ(landings, 1);
  hop(30);
  EXPECT_EQ(landings, 2);
}

// ---- In the hand

TEST_F(Dragging, ItTurnsAsTheHandTakesIt) {
  struct Case {
    bool nearest;
    float from;
    std::vector<float> angles;  // after each pickup
  };
  for (const Case& c : {Case{false, 20, {0, 90, 200, 0}}, {true, 70, {90, 90}}, {true, 350, {200, 200}}}) {
    DragObject& thing = Make("Thing", {0, 1});
    thing.pickupAngles = {0, 90, 200};
    thing.pickupToNearestAngle = c.nearest;
    thing.object().SetRotation(c.from);
    Frames();
    for (float angle : c.angles) {
      Take(thing);
      Frames(20);
      EXPECT_NEAR(thing.object().Rotation(), angle, 0.01f);
      Release();
    }
    DestroyNow(&thing.object());
  }
}

TEST_F(Dragging, WhatTurnsOutOfTheHandIsPutBackIntoIt) {
  DragObject& stick = Make("Stick", {0, 1});
  static_cast<BoxCollider&>(*stick.collider).SetSize({0.4f, 4});
  stick.pickupAngles = {90};
  Frames();
  Take(stick, {0, 1.8f});
  Frames(40);
  EXPECT_EQ(At(stick), cursor().cursorWorldPos);
  EXPECT_TRUE(stick.collider->Contains(cursor().cursorWorldPos));
}

TEST_F(Dragging, ItStaysWithinItsBounds) {
  BoxCollider& bounds = Area("Bounds", {0, 1}, {6, 4});
  DragObject& thing = Make("Thing", {0, 1});
  thing.collider->SetOffset({0.5f, 0});
  thing.dragBounds = &bounds;
  Frames();
  Take(thing);
  auto reaches = [&](Vec2 to) {
    Carry(to);
    return At(thing);
  };
  EXPECT_EQ(reaches({-8, -4}), (Vec2{-3, -0.5f}));
  EXPECT_EQ(reaches({8, 4.5f}), (Vec2{2, 2.5f}));
  thing.dragBoundConfinement = DragObjectBase::BoundsConfinementType::Point;
  EXPECT_EQ(reaches({8, 4.5f}), (Vec2{3, 3}));
  thing.SetLockAxis(DragAxis::X);
  EXPECT_EQ(reaches({1, -1}), (Vec2{1, 3}));
  thing.SetLockAxis(DragAxis::Y);
  EXPECT_EQ(reaches({-1, -0.5f}), (Vec2{1, -0.5f}));
  thing.SetLockAxis(DragAxis::Fixed);
  EXPECT_EQ(reaches({-1, 1}), (Vec2{1, -0.5f}));
  thing.SetLockAxis(DragAxis::None);
  bounds.SetEnabled(false);
  EXPECT_EQ(reaches({7, -4.5f}), (Vec2{7, -4.5f})) << "only the view is left";
}

TEST_F(Dragging, ItKnowsTheWayToItsCentre) {
  SceneObject& level = *LevelInterface::Active()->LevelTransform();
  level.SetPosition({0, 1});
  SceneObject& tray = *NewObject("Tray", &level);
  tray.SetRotation(90);
  tray.SetLocalScale({2, 3, 1});
  DragObject& spoon = Make("Spoon", {0, 0});
  spoon.object().SetParent(&tray);
  spoon.collider->SetOffset({0.5f, 1});
  Frames();
  EXPECT_LT(Length(At(spoon) + spoon.colliderCenterOffset - spoon.collider->WorldBounds().centre.xy()), 1e-5f);
}

TEST_F(Dragging, ItRisesFromTheTable) {
  DragObject& card = Make("Card", {0, 1});
  card.liftAmount = 0.3f;
  card.pickupTiltSpeed = 0;
  Frames();
  Take(card);
  Frames(3);
  EXPECT_EQ(At(card), (Vec2{0, 1.3f}));
  Carry({2, 2});
  EXPECT_EQ(At(card), (Vec2{2, 2.3f}));
}

TEST_F(Dragging, TheCatsPawPressesItOutOfTheHand) {
  DragObject& cloth = Make("Cloth", {0, 1});
  auto* paw = NewObject("Paw")->Add<PhysicsSurfaceTopdown>();
  auto* cat = NewObject("Cat")->Add<CatGrab>();
  paw->surface = cloth.collider;
  cat->grabSurface = paw;
  cat->currentLevel = Level();
  Frames();
  Take(cloth);
  GameEventManager::AddGameEvent<GameEvent_CatEvent>({.CatEvent = cat});
  EXPECT_TRUE(cloth.isBeingHeld) << "it is in no level";
  Level()->Level()->allLevelObjects.push_back(&cloth);
  GameEventManager::AddGameEvent<GameEvent_CatEvent>({.CatEvent = cat});
  EXPECT_FALSE(cloth.isBeingHeld);
}

TEST_F(Dragging, ItDropsWhenItMayNoLongerBeHeld) {
  DragObject& thing = Make("Thing", {0, 1});
  Frames();
  Take(thing);
  thing.SetInteractable(false);
  thing.SetInteractable(false);
  EXPECT_EQ(story, "taken dropped settled ");
  Carry({3, 1});
  EXPECT_EQ(At(thing), (Vec2{0, 1}));
}

TEST_F(Dragging, WhatWasTakenLastLiesOnTop) {
  DragObject& below = Make("Below", {0, 1});
  DragObject& above = Make("Above", {3, 1});
  SceneObject& label = *NewObject("Label", &above.object());
  above.subrenderers = {label.Add<SpriteRenderer>()};
  above.subrendererSortDirection = LevelObject::SortDirection::Infront;
  label.Add<SpriteShadow>();
  Frames();
  Drag(below, {0, 2});
  Drag(above, {0.2f, 2});
  EXPECT_GT(above.renderer->sortingOrder, below.renderer->sortingOrder);
  EXPECT_EQ(above.object().Position().z, -above.renderer->sortingOrder);
  EXPECT_EQ(above.subrenderers[0]->sortingOrder, above.renderer->sortingOrder + 1);
  PressAt(OnScreen({0.1f, 2}));
  EXPECT_EQ(Held(), "Above");
  Release();
  Drag(above, {3, 2});
  Drag(below, {0, 1});
  EXPECT_GT(below.renderer->sortingOrder, above.subrenderers[0]->sortingOrder) << "its label shows through";
}

TEST_F(Dragging, WhatLiesOnTopStaysThereHoweverMuchIsTaken) {
  DragObject &below = Make("Below", {-3, 1}), &above = Make("Above", {0, 1}), &busy = Make("Busy", {3, 1});
  SceneObject& label = *NewObject("Label", &above.object());
  above.subrenderers = {label.Add<SpriteRenderer>()};
  above.subrendererSortDirection = LevelObject::SortDirection::Infront;
  Frames();
  const int first = cursor().layerIndex();
  Drag(below, {-3, 2});
  Drag(above, {0, 2});
  for (int i = 0; i < 3000; ++i) {
    busy.SetSortOrderAndZDepth(cursor().NextLayerIndex());
    ASSERT_LT(first, below.renderer->sortingOrder) << i;
    ASSERT_LT(below.renderer->sortingOrder, above.renderer->sortingOrder) << i;
    ASSERT_LT(above.renderer->sortingOrder, above.subrenderers[0]->sortingOrder) << i;
    ASSERT_LE(above.subrenderers[0]->sortingOrder, busy.renderer->sortingOrder) << i;
  }
  for (const DragObject* thing : {&below, &above, &busy})
    EXPECT_EQ(thing->object().Position().z, -thing->renderer->sortingOrder);
}

TEST_F(Dragging, ABeadSlidesAlongItsString) {
  SceneObject& string = Area("String", {0, 1}, {4, 0.2f}).object();
  auto& bead = Make<DragObjectLocal>("Bead", {0, 1});
  bead.object().SetParent(&string);
  bead.dragBounds = string.Get<Collider>();
  DestroyNow(&bead);
  string.SetRotation(90);
  auto& turned = *Thing("Bead").Add<DragObjectLocal>();
  turned.pickupTiltSpeed = turned.pickupGrowScale = 0;
  turned.lockAxis = DragAxis::X;
  Frames();
  Take(turned, {0.2f, 0});
  Carry({2.2f, 2.5f});
  EXPECT_EQ(At(turned), (Vec2{0, 2.5f}));
}

// ---- Zones and masks

TEST_F(Dragging, ARackTurnsWhatIsHeldInIt) {
  BoxCollider& rack = Area("Rack", {4, 1}, {3, 3});
  rack.object().SetRotation(90);
  DragObject& book = Make("Book", {0, 1});
  book.detectZones = true;
  book.orientationZones = {&rack};
  Frames();
  Take(book);
  for (auto [x, angle] : {std::pair{4.0f, 90.0f}, {0, 0}, {4, 90}}) {
    Carry({x, 1});
    Frames(20);
    EXPECT_NEAR(book.object().Rotation(), angle, 0.01f);
  }
  Release();
  Take(book);
  Frames(20);
  EXPECT_NEAR(book.object().Rotation(), 90, 0.01f) << "it is still in the rack";
}

TEST_F(Dragging, InABowlThingsSoonLetOthersThrough) {
  DragObject& apple = Make("Apple", {0, 1});
  apple.detectZones = true;
  apple.noCollideZones = {&Area("Bowl", {4, 1}, {3, 3})};
  Frames();
  auto layer = [&] { return kLayers[apple.object().Layer()]; };
  Drag(apple, {4, 1});
  EXPECT_EQ(layer(), "Object");
  Frames(10);
  EXPECT_EQ(layer(), "NoCollideObject");
  Drag(apple, {4, 1.5f});
  Take(apple);
  Frames(10);
  EXPECT_EQ(layer(), "IsBeingHeld");
}

TEST_F(Dragging, ADrawerCutsWhatLiesInIt) {
  using Mask = Drawable::MaskInteraction;
  BoxCollider& drawer = Area("Drawer", {4, 1}, {3, 3});
  DragObject& spoon = Make("Spoon", {0, 1});
  spoon.maskInsideAreas = true;
  spoon.maskableAreas = {&drawer};
  Frames();
  Drag(spoon, {4, 1});
  Frames();
  EXPECT_EQ(spoon.renderer->maskInteraction, Mask::VisibleInside);
  Take(spoon);
  EXPECT_EQ(spoon.renderer->maskInteraction, Mask::None);
  Carry({0, 1});
  Release();
  Frames();
  EXPECT_EQ(spoon.renderer->maskInteraction, Mask::None);

  Drag(spoon, {4, 1});
  spoon.object().SetParent(&drawer.object());
  spoon.object().SetPosition({4, -1});
  Frames();
  PressAt(PixelOf("Spoon"));
  EXPECT_EQ(Held(), "nothing") << "it lies hidden below the drawer's edge";
}

TEST_F(Dragging, APhysicsDropLastsUntilItTouchesSomethingOrCannotMove) {
  DragObject& jar = Make<DragObject>("Jar", {-3, -1.5f}, Drop::Physics);
  Frames(60);
  for (auto [constraints, gravity, falls] :
       {std::tuple{0, 1.0f, true}, {+FreezeRotation, 1.0f, true}, {+FreezeAll, 1.0f, false}, {0, 0.0f, false}}) {
    SCOPED_TRACE(std::to_string(constraints) + ", " + std::to_string(gravity));
    Take(jar);
    Carry({2, 3});
    jar.rigidbody->SetConstraints(constraints);
    jar.rigidbody->SetGravityScale(gravity);
    Release();
    Frames(4);
    EXPECT_EQ(jar.isDropping, falls);
  }
}

TEST_F(Dragging, WhatIsSwitchedOffInTheHandIsLetGo) {
  DragObject& book = Make<DragObject>("Book", {-3, 0});
  Frames(2);
  Take(book);
  ASSERT_TRUE(book.isBeingHeld);
  book.object().SetActive(false);
  EXPECT_FALSE(book.isBeingHeld);
  Frames(3);
  book.object().SetActive(true);
  Carry({4, 3});
  EXPECT_EQ(book.object().Position().x, -3);
}

TEST_F(Dragging, AThingFallsStraightToItsPlaceInALevelThatSlides) {
  SceneObject& level = *LevelInterface::Active()->LevelTransform();
  SceneObject& tilted = *NewObject("Tilted", &level);
  tilted.SetRotation(30);
  DragObject& book = Make<DragObject>("Book", {-3, 0}, Drop::Bounce);
  book.object().SetParent(&tilted);
  Frames(2);
  for (float slide : {0, -100}) {
    Take(book);
    Carry({2, 3});
    Release();
    Level()->SetInteractable(false);
    level.SetPosition({0, slide});
    Frames(60);
    level.SetPosition({0, 0});
    Level()->SetInteractable(true);
    EXPECT_NEAR(book.object().Position().x, 2, 0.01f);
    EXPECT_NEAR(book.object().Position().y, -1.5f, 0.01f);
  }
}

TEST_F(Dragging, WhatAppearsUnderAPressedHandIsSolidOnceItIsLetGo) {
  DragObject& book = Make<DragObject>("Book", {-3, 0});
  GameEventManager::AddGameEvent<GameEvent_ObjectClicked>({.LevelObject = &book});  // before it has started
  EXPECT_TRUE(book.isBeingHeld);
  Frames(2);
  GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>({.LevelObject = &book});
  EXPECT_EQ(book.object().Layer(), LayerName("Object"));
}

}  // namespace
