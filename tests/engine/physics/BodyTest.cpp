#include <cmath>
#include <limits>

#include "engine/maths/Numbers.h"
#include "engine/physics/Liquid.h"
#include "engine/physics/RelativeJoint.h"
#include "engine/physics/RigidbodyState.h"
#include "tests/engine/physics/PhysicsScene.h"

TEST_F(PhysicsScene, HeldBodiesMoveWithinAStepUntilSomethingIsInTheWay) {
  Thing jar = NewThing("Jar", {0, 3});
  NewBox("Wall", {8, 3}, {1, 6});
  jar.body.MovePosition({5, 4});
  jar.body.SetVelocity({0, 1});
  jar.body.MoveRotation(90);
  Run(1);
  EXPECT_EQ(jar.body.Position(), (Vec2{5, 4}));
  EXPECT_NEAR(jar.body.Rotation(), 90, 1e-2f);
  EXPECT_EQ(jar.body.Velocity(), (Vec2{0, 1}));  // of its own
  for (int i = 0; i < 20; ++i) jar.body.MovePosition({12, 4}), Run(1);
  EXPECT_NEAR(jar.body.Position().x, 7, 0.03f);
  jar.body.MovePosition({0, 4});
  jar.object.SetLocalPosition({2, 2});  // written later, so it wins
  Run(1);
  EXPECT_NEAR(jar.body.Position().x, 2, 0.01f);
}

TEST_F(PhysicsScene, AStateOutlivesItsBody) {
  Thing jar = NewThing("Jar", {1, 7});
  jar.body.SetVelocity({1, 2});
  jar.body.SetAngularVelocity(30);
  jar.body.SetConstraints(FreezeX);
  jar.body.SetGravityScale(0.5f);
  jar.body.SetMass(3);
  RigidbodyState kept(jar.body);
  Run(20);
  DestroyNow(&jar.body);
  Rigidbody& next = *jar.object.Add<Rigidbody>();
  kept.SetRigidbody(next);
  EXPECT_EQ(next.Position(), (Vec2{1, 7}));
  EXPECT_EQ(next.Velocity(), (Vec2{1, 2}));
  EXPECT_EQ(next.AngularVelocity(), 30);
  EXPECT_EQ(next.Constraints(), FreezeX);
  EXPECT_FALSE(next.FreezesRotation());
  EXPECT_EQ(next.GravityScale(), 0.5f);
  EXPECT_NEAR(next.Inertia(), 0.5f, 1e-3f);  // of its box, as before

  next.SetPosition({4, 4});
  kept.SetRigidbodyInPlace(next);
  EXPECT_EQ(next.Position(), (Vec2{4, 4}));
  EXPECT_EQ(next.Velocity(), Vec2());
}

TEST_F(PhysicsScene, WhatLiesStillNoticesThatItGetsSlippery) {
  SceneObject& ramp = NewBox("Ramp", {0, 2}, {8, 0.2f})->object();
  ramp.SetRotation(15);
  Thing jar = NewThing("Jar", {0, 2.7f});
  jar.object.SetRotation(15);
  Run(100);
  Vec2 resting = jar.body.Position();
  Run(30);
  EXPECT_NEAR(jar.body.Position().x, resting.x, 1e-3f);
  jar.body.SetSharedMaterial({.friction = 0});
  Run(30);
  EXPECT_LT(jar.body.Position().x, resting.x - 0.2f);
}

TEST_F(PhysicsScene, FrozenAxesHold) {
  Thing rail = NewThing("Rail", {0, 0.52f}), pin = NewThing("Pin", {5, 3}), ram = NewThing("Ram", {-3, 0.52f});
  Thing fixed = NewThing("Fixed", {9, 5});
  rail.body.SetConstraints(FreezeX);
  pin.body.SetConstraints(FreezeX | FreezeY);
  fixed.body.SetConstraints(FreezeAll);
  ram.body.SetVelocity({10, 0});
  pin.body.SetAngularVelocity(90);
  Run(50);
  EXPECT_EQ(rail.body.Position().x, 0);
  EXPECT_LT(ram.body.Position().x, -0.9f);
  EXPECT_EQ(pin.body.Position(), (Vec2{5, 3}));
  EXPECT_GT(pin.body.Rotation(), 30);
  EXPECT_EQ(fixed.body.Position(), (Vec2{9, 5}));

  pin.body.SetConstraints(FreezeRotation);  // while it spins
  const float held = pin.body.Rotation();
  pin.body.SetVelocity({0, 5});
  Run(10);
  EXPECT_NEAR(pin.body.Rotation(), held, 0.01f);
  pin.body.SetConstraints(FreezeAll);  // while it flies
  Run(1);
  pin.body.SetConstraints(0);
  pin.body.SetGravityScale(0);
  const Vec2 there = pin.body.Position();
  Run(10);
  EXPECT_EQ(pin.body.Position(), there);
}

TEST_F(PhysicsScene, ATurningWallLiftsWhatLiesOnIt) {
  SceneObject& pivot = *NewObject("Pivot", &level);
  pivot.SetPosition({0, 10});
  NewObject("Arm", &pivot)->Add<BoxCollider>()->SetSize({6, 0.1f});
  Thing load = NewThing("Load", {2, 10.15f}, {0.2f, 0.2f});
  for (int i = 0; i < 8; ++i) pivot.SetRotation(5.7f * static_cast<float>(i)), Run(1);
  EXPECT_GT(load.body.Position().y, 11);
}

TEST_F(PhysicsScene, ASleeperFallsWhenItsShelfGoesAway) {
  BoxCollider& shelf = *NewBox("Shelf", {12, 5}, {2, 0.2f});
  Thing vase = NewThing("Vase", {12, 5.62f});
  Run(100);
  EXPECT_GT(vase.body.Position().y, 5.5f);
  shelf.object().SetLocalPosition({12, 9});
  Run(40);
  EXPECT_LT(vase.body.Position().y, 5);
}

TEST_F(PhysicsScene, ALevelThatSlidesInTakesItsJarsAlong) {
  Thing loose = NewThing("Loose", {-5, 0.52f}), frozen = NewThing("Frozen", {-7, 0.52f});
  Thing tray = NewThing("Tray", {5, 1}, {3, 0.2f}), cup = NewThing("Cup", {5, 1.62f});
  frozen.body.SetConstraints(FreezeAll);
  tray.body.SetBodyType(BodyType::Kinematic);
  NewBox("Side", {-4.4f, 0.5f}, {0.1f, 1});  // would shove it if it moved alone
  SceneObject& drawer = *NewObject("Drawer", &level);
  NewBox("Front", {9.6f, 0.5f}, {0.1f, 1})->object().SetParent(&drawer);
  Thing pen = NewThing("Pen", {9, 0.52f});
  pen.object.SetParent(&drawer);
  Run(100);
  const std::vector<Thing*> things{&loose, &frozen, &tray, &cup, &pen};
  std::vector<Vec2> places;
  for (Thing* thing : things) places.push_back(thing->body.Position()), thing->ear.Heard();
  for (float speed : {0.3f, -0.05f, 5.0f, -30.0f}) {  // a step
    SCOPED_TRACE(speed);
    for (int i = 0; i < 50; ++i) level.SetPosition(level.Position() + Vec3(speed, 0)), Run(1);
    for (std::size_t i = 0; i < things.size(); ++i) {
      Vec2 place = things[i]->object.Position().xy() - level.Position().xy();
      EXPECT_LT(Length(place - places[i]), 0.02f) << things[i]->object.name;
      EXPECT_EQ(things[i]->ear.Heard(), "") << things[i]->object.name;  // and stands there all the time
    }
  }
}

TEST_F(PhysicsScene, WhatStandsInAThingRidesAlongWhileThatIsCarried) {
  Thing tray = NewThing("Tray", {0, 5}, {4, 1});
  Thing cup = NewThing("Cup", {1, 6.02f}), spoon = NewThing("Spoon", {-1, 5}, {0.2f, 0.2f});
  tray.body.SetKinematic(true);
  spoon.body.SetGravityScale(0);
  spoon.body.SetDrag(5);
  spoon.body.SetConstraints(FreezeY);
  for (Thing* thing : {&cup, &spoon}) thing->object.SetParent(&tray.object);
  physics.IgnoreCollision(tray.box, spoon.box, true);
  Run(2);
  for (int i = 1; i <= 30; ++i) {
    tray.body.MovePosition({i * 0.2f, 5 + i * 0.05f});
    Run(1);
  }
  EXPECT_NEAR(cup.object.Position().x, 7, 0.05f);
  EXPECT_NEAR(cup.object.Position().y, 7.52f, 0.05f);
  EXPECT_LT(Length(spoon.object.Position().xy() - Vec2{5, 6.5f}), 0.05f);
  Run(10);
  EXPECT_LT(Length(spoon.object.Position().xy() - Vec2{5, 6.5f}), 0.05f) << "it comes to rest with the tray";

  tray.body.MovePosition({12, 6.5f});  // in one go
  Run(1);
  EXPECT_LT(Length(spoon.object.Position().xy() - Vec2{11, 6.5f}), 0.05f);

  tray.body.SetVelocity({3, 0});
  Run(20);
  EXPECT_GT(tray.object.Position().x, 12.5f);
  EXPECT_NEAR(spoon.object.Position().x, 11, 0.05f) << "physics moves each by itself";
}

TEST_F(PhysicsScene, APlaceThatIsWrittenCancelsTheMove) {
  Thing drawer = NewThing("Drawer", {0, 5});
  drawer.body.SetGravityScale(0);
  for (Vec2 place : {Vec2{0, 5}, Vec2{1, 5}}) {
    drawer.body.MovePosition({3, 5});
    drawer.object.SetPosition(place);
    Run(1);
    EXPECT_EQ(drawer.object.Position().xy(), place) << "also where it already was";
  }
}

TEST_F(PhysicsScene, BodiesUnderAMirroredParentStayWhereTheyAre) {
  SceneObject& mirror = *NewObject("Mirror", &level);
  mirror.SetLocalScale({-1, 1, 1});
  Thing jar = NewThing("Jar", {3, 0.55f});
  jar.object.SetParent(&mirror);
  jar.object.SetRotation(10);
  Run(200);
  EXPECT_NEAR(jar.body.Position().x, 3, 0.2f);
  EXPECT_NEAR(jar.body.Position().y, 0.5f, 0.03f);
  jar.body.MoveRotation(45);
  jar.body.MovePosition({3, 4});
  Run(1);
  EXPECT_NEAR(jar.body.Rotation(), 45, 0.1f);
}

TEST_F(PhysicsScene, WaterCarriesAndAJointDrags) {
  BoxCollider& pool = *NewBox("Pool", {0, 0}, {6, 8});
  pool.SetTrigger(true);
  pool.object().Add<Liquid>()->surfaceLevel = 3;
  Thing cork = NewThing("Cork", {0, 3.5f}), cloth = NewThing("Cloth", {10, 0.5f}), paw = NewThing("Paw", {10, 3});
  paw.body.SetBodyType(BodyType::Kinematic);
  paw.box.SetTrigger(true);
  RelativeJoint& joint = *cloth.object.Add<RelativeJoint>();
  joint.connectedBody = &paw.body;
  joint.maxForce = joint.maxTorque = 100;
  joint.correctionScale = 0;
  Thing star = NewThing("Star", {-15, 5});
  star.object.Add<RelativeJoint>();
  auto pull = [&](float from, float to) {
    for (int i = 1; i <= 50; ++i) paw.body.MovePosition({Lerp(from, to, static_cast<float>(i) / 50), 3}), Run(1);
  };
  pull(10, 12);
  EXPECT_NEAR(cloth.body.Position().x, 12, 0.1f);
  joint.SetEnabled(false);
  pull(12, 14);
  EXPECT_LT(cloth.body.Position().x, 13);
  Run(400);
  EXPECT_NEAR(cork.body.Position().y, 3, 0.05f);  // density 1 in density 2: half under
  EXPECT_NEAR(star.body.Position().y, 5, 0.05f);
}

TEST_F(PhysicsScene, OddShapesRestAsTheyLook) {
  CapsuleCollider& pill = *New<CapsuleCollider>("Pill", {0, 2});
  pill.SetSize({2, 0.6f});
  pill.object().Add<Rigidbody>();
  EdgeCollider& drum = *New<EdgeCollider>("Drum", {8, 4});
  std::vector<Vec2> ring;
  for (int i = 0; i <= 24; ++i) ring.push_back(HeadingOf(15 * static_cast<float>(i)).Turned({2, 0}));
  drum.SetPoints(ring);
  CircleCollider& ball = *New<CircleCollider>("Ball", {8, 4});
  ball.SetRadius(0.4f);
  ball.object().Add<Rigidbody>()->SetVelocity({30, 0});
  PolygonCollider& fork = *New<PolygonCollider>("Fork", {-8, 2});
  fork.SetPaths({{{-1, 0}, {1, 0}, {1, 2}, {0.5f, 2}, {0.5f, 0.5f}, {-0.5f, 0.5f}, {-0.5f, 2}, {-1, 2}}});
  fork.object().Add<Rigidbody>();
  Thing peg = NewThing("Peg", {-8, 6}, {0.8f, 0.8f});
  Run(240);
  EXPECT_NEAR(pill.object().Position().y, 0.3f, 0.02f);
  EXPECT_LT(Length(ball.object().Position() - Vec3(8, 4)), 1.65f);  // still inside
  EXPECT_NEAR(fork.object().Position().y, 0, 0.03f);
  EXPECT_NEAR(peg.body.Position().y, 0.9f, 0.05f);  // in the notch
}

// None of these may end the game.
TEST_F(PhysicsScene, NonsenseIsBorne) {
  constexpr float nothing = std::numeric_limits<float>::quiet_NaN(), endless = std::numeric_limits<float>::infinity();
  std::vector<std::vector<PolygonCollider::Path>> outlines{
      {},
      {{}},
      {{{1, 1}}},
      {{{0, 0}, {1, 1}}},
      {{{0, 0}, {1, 0}, {2, 0}}},
      {{{0, 0}, {1e-6f, 0}, {0, 1e-6f}}},
      {{{0, 0}, {nothing, 1}, {1, 1}}},
      {{{0, 0}, {endless, 0}, {1, 1}}},
      {{{0, 0}, {1, 1}, {1, 0}, {0, 1}}},  // crosses itself
      {{{0, 0}, {1, 0}, {1, 1}, {0, 1}}, {{0, 0}, {1, 0}, {1, 1}, {0, 1}}}};
  for (const auto& outline : outlines) {
    PolygonCollider& shape = *New<PolygonCollider>("Shape", {0, 0.5f});
    shape.SetPaths(outline);
    shape.object().Add<Rigidbody>();
  }
  for (float size : {0.0f, 1e-6f, -1.0f, nothing, endless}) {
    New<CircleCollider>("Round", {-5, 1})->SetRadius(size);
    New<CapsuleCollider>("Pill", {-5, 1})->SetSize({size, 1});
    New<EdgeCollider>("Edge", {-5, 1})->SetPoints({{0, 0}, {size, 0}, {size, 0}});
    NewBox("Box", {-5, 1}, {1, size});
  }
  for (SceneObject* child : level.Children())
    if (child->Position().x == -5) child->Add<Rigidbody>();
  Thing lost = NewThing("Lost", {5, 1}), mad = NewThing("Mad", {7, 1}), far = NewThing("Far", {9, 1});
  Thing flat = NewThing("Flat", {11, 1}, {1, 0}), heavy = NewThing("Heavy", {13, 1});
  lost.object.SetPosition({nothing, nothing});
  mad.body.SetVelocity({nothing, endless});
  mad.body.AddImpulse({endless, 0});
  far.object.SetPosition({1e30f, 1e30f});
  heavy.body.SetMass(-1);
  heavy.body.SetCenterOfMass(Vec2{1e6f, 0});
  for (int i = 0; i <= 30; ++i) flat.object.SetLocalScale(Vec3(1, 1, 1) * (static_cast<float>(i) / 30)), Run(1);
  EXPECT_TRUE(physics.CollidersAt({nothing, 0}).empty() && physics.Ray({nothing, 0}, {0, 1}).empty());
  EXPECT_TRUE(physics.Overlapping(lost.box).empty() && physics.Sweep(lost.box, {0, -1}).empty());
  lost.object.SetPosition({5, 1});
  Run(60);
  EXPECT_NEAR(lost.body.Position().y, 0.5f, 0.1f);
}
