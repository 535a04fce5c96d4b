#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "tests/engine/physics/PhysicsScene.h"

// The road of one drag: a thing is picked up, carried over an open box and let go.
TEST_F(PhysicsScene, WhatIsLetGoOverAnOpenTriggerEntersItOnce) {
  floor.object().SetLayer("Surface");
  BoxCollider &crate = *NewBox("Crate", {0, 0.5f}, {2, 1}), &wall = *NewBox("Wall", {4, 3}, {0.5f, 6});
  Thing jar = NewThing("Jar", {7, 0.27f}, {0.5f, 0.5f});
  crate.SetTrigger(true);
  crate.object().SetLayer("Object"), jar.object.SetLayer("Object"), wall.object().SetLayer("Background");
  Run(10);
  EXPECT_EQ(jar.ear.Heard(), "1 begun");

  jar.object.SetLayer("IsBeingHeld");
  physics.IgnoreCollision(jar.box, crate);
  for (int i = 0; i <= 14; ++i) jar.body.MovePosition({7 - 0.5f * static_cast<float>(i), 0.8f}), Run(1);
  EXPECT_EQ(jar.ear.Heard(), "1 ended");  // neither wall nor crate
  EXPECT_NEAR(jar.body.Position().x, 0, 1e-3f);
  EXPECT_EQ(physics.CollidersAt({0, 0.8f}).size(), 2u);

  jar.object.SetLayer("Object");
  physics.IgnoreCollision(jar.box, crate, false);
  Run(1);
  EXPECT_EQ(jar.ear.Heard(), "1 entered");
  EXPECT_TRUE(physics.AreTouching(jar.box, crate));
  EXPECT_EQ(physics.Touching(crate), std::vector<Collider*>{&jar.box});
  Run(30);
  EXPECT_EQ(jar.ear.Heard(), "1 begun");  // the floor of the box
}

// Whatever keeps a held thing apart from the crate that it is in, letting it go tells once that it is there.
TEST_F(PhysicsScene, WhatAlreadyOverlapsATriggerEntersItOnceWhenItIsLetGo) {
  PolygonCollider& crate = *New<PolygonCollider>("Crate", {0, 0});  // open at the top, of several pieces
  crate.SetPaths({{{-1, 0}, {1, 0}, {1, 1}, {0.7f, 1}, {0.7f, 0.1f}, {-0.7f, 0.1f}, {-0.7f, 1}, {-1, 1}}});
  crate.SetTrigger(true);
  struct Case {
    const char* what;
    std::function<void(Thing& jar, bool isHeld)> hold;
  };
  for (const Case& c : {
           Case{"layer",
                [](Thing& jar, bool isHeld) {
                  jar.object.SetLayer(isHeld ? LayerName("IsBeingHeld") : LayerName("Object"));
                }},
           {"ignored", [&](Thing& jar, bool isHeld) { physics.IgnoreCollision(jar.box, crate, isHeld); }},
           {"not simulated", [](Thing& jar, bool isHeld) { jar.body.SetSimulated(!isHeld); }},
           {"collider off", [](Thing& jar, bool isHeld) { jar.box.SetEnabled(!isHeld); }},
           {"crate off", [&](Thing&, bool isHeld) { crate.SetEnabled(!isHeld); }},
           {"everything at once",
            [&](Thing& jar, bool isHeld) {
              jar.object.SetLayer(isHeld ? LayerName("IsBeingHeld") : LayerName("Object"));
              physics.IgnoreCollision(jar.box, crate, isHeld);
              jar.body.SetSimulated(!isHeld);
              jar.box.SetEnabled(!isHeld);
            }},
       }) {
    Thing jar = NewThing("Jar", {0, 0.3f}, {1.6f, 0.5f});
    c.hold(jar, true);
    Run(3);
    EXPECT_EQ(jar.ear.triggerBegins, 0) << c.what;
    c.hold(jar, false);
    Run(60);
    EXPECT_EQ(jar.ear.triggerBegins, 1) << c.what;
    EXPECT_EQ(jar.ear.triggerEnds, 0) << c.what;
    DestroyNow(&jar.object);
  }
}

TEST_F(PhysicsScene, ContactsBeginAnewWhileTheShapesStillTouch) {
  Thing jar = NewThing("Jar", {0, 0.6f});
  Run(100);
  EXPECT_EQ(jar.ear.Heard(), "1 begun");
  Run(100);
  EXPECT_EQ(jar.ear.Heard(), "");  // at rest, asleep
  struct Case {
    const char* what;
    std::function<void()> change;
    const char* heard;
  };
  for (Case c :
       {Case{"off and on", [&] { jar.box.SetEnabled(false), jar.box.SetEnabled(true); }, "1 begun, 1 ended"},
        {"other layer", [&] { jar.object.SetLayer("Object"); }, "1 begun, 1 ended"},
        {"not simulated and back", [&] { jar.body.SetSimulated(false), jar.body.SetSimulated(true); },
         "1 begun, 1 ended"},
        {"other body", [&] { DestroyNow(jar.object.Get<Rigidbody>()), jar.object.Add<Rigidbody>(); },
         "1 begun, 1 ended"},
        {"another type of body", [&] { jar.object.Get<Rigidbody>()->SetBodyType(BodyType::Static); }, "1 ended"},
        {"and again another body", [&] { DestroyNow(jar.object.Get<Rigidbody>()), jar.object.Add<Rigidbody>(); },
         "1 begun"},
        {"ignored", [&] { physics.IgnoreCollision(floor, jar.box); }, "1 ended"},
        {"ignored by another body too", [&] { DestroyNow(jar.object.Get<Rigidbody>()), jar.object.Add<Rigidbody>(); },
         ""},
        {"respected", [&] { physics.IgnoreCollision(jar.box, floor, false); }, "1 begun"},
        {"ignored for a moment",
         [&] { physics.IgnoreCollision(jar.box, floor), physics.IgnoreCollision(jar.box, floor, false); },
         "1 begun, 1 ended"},
        {"inactive", [&] { jar.object.SetActive(false); }, "1 ended"},
        {"active", [&] { jar.object.SetActive(true); }, "1 begun"}}) {
    c.change();
    Run(1);
    EXPECT_EQ(jar.ear.Heard(), c.heard) << c.what;
  }
  jar.box.SetTrigger(true);
  Run(10);  // it rests a little above the floor
  EXPECT_EQ(jar.ear.Heard(), "1 ended, 1 entered");
  Ear& below = *floor.object().Add<Ear>();
  DestroyNow(&jar.object);
  EXPECT_EQ(below.Heard(), "1 left");  // inside the call
}

TEST_F(PhysicsScene, WhatIsLeftIsToldFirstAndWhatWasNeverMetIsNotLeft) {
  Ref<BoxCollider> left = NewBox("Left", {-2, 2}), right = NewBox("Right", {2, 2}), pad = NewBox("Pad", {2.5f, 2});
  Thing jar = NewThing("Jar", {-2, 3});
  jar.body.SetGravityScale(0);
  std::string story;
  jar.ear.atEnd = [&](Collider& other) { story += "leaves " + other.object().name + " "; };
  jar.ear.atBegin = [&](Collider& other) {
    story += "meets " + other.object().name + " ";
    if (&other == right) DestroyNow(pad);
  };
  Run(2);
  jar.object.SetPosition({2, 3});
  Run(2);
  EXPECT_EQ(story, "meets Left leaves Left meets Right ");
}

TEST_F(PhysicsScene, KinematicBodiesTouchSceneryOnlyAsTriggersOrWhenAsked) {
  Thing hand = NewThing("Hand", {0, 0.2f});
  hand.body.SetBodyType(BodyType::Kinematic);
  Run(3);
  EXPECT_EQ(hand.ear.Heard(), "");
  hand.body.SetUseFullKinematicContacts(true);
  Run(3);
  EXPECT_EQ(hand.ear.Heard(), "1 begun");
  hand.body.SetUseFullKinematicContacts(false);
  Run(3);
  EXPECT_EQ(hand.ear.Heard(), "1 ended");
  hand.box.SetTrigger(true);
  Run(3);
  EXPECT_EQ(hand.ear.Heard(), "1 entered");
}

// Up and away again within a step, or not.
TEST_F(PhysicsScene, EveryBounceIsHeard) {
  for (float height : {5.0f, 5.05f, 5.1f, 5.15f}) {
    CircleCollider* ball = New<CircleCollider>("Ball", {0, height});
    ball->SetRadius(0.2f);
    ball->object().Add<Rigidbody>()->SetSharedMaterial({.friction = 0, .bounce = 1});
    Ear* ear = ball->object().Add<Ear>();
    Run(350);
    EXPECT_EQ(ear->Heard(), "3 begun, 3 ended") << height;
    DestroyNow(&ball->object());
  }
}

TEST_F(PhysicsScene, BothSidesHearOnTheColliderAndOnItsBody) {
  Thing tool = NewThing("Tool", {0, 3}, {0.2f, 0.2f});
  BoxCollider& hook = *NewObject("Hook", &tool.object)->Add<BoxCollider>();
  hook.object().SetLocalPosition({0, -1});
  Ear &onHook = *hook.object().Add<Ear>(), &below = *floor.object().Add<Ear>();
  below.SetEnabled(false);
  Run(40);
  EXPECT_EQ(tool.ear.Heard(), "1 begun");
  EXPECT_EQ(onHook.Heard(), "1 begun");
  EXPECT_EQ(below.Heard(), "1 begun");
  EXPECT_EQ(below.last.other, &hook);
  EXPECT_EQ(onHook.last.other, &floor);
  EXPECT_NEAR(onHook.last.point.y, 0, 0.02f);
  EXPECT_GT(onHook.last.relativeVelocity.y, 3);  // the floor comes nearer
  DestroyNow(&tool.body);
  Run(1);
  EXPECT_EQ(tool.ear.Heard(), "1 ended");  // though the hook is no longer its own
}

// Each in the hook of a jar that lands on a plank, and then in that of one whose plank is being destroyed.
TEST_F(PhysicsScene, HooksMayChangeAnything) {
  struct Case {
    const char* what;
    std::function<void(Thing& jar, Collider& other)> change;
  };
  const Case cases[] = {
      {"breaks", [](Thing& jar, Collider&) { DestroyNow(&jar.object); }},
      {"breaks later", [](Thing& jar, Collider&) { DestroyAtFrameEnd(&jar.object); }},
      {"breaks the other", [](Thing&, Collider& other) { DestroyNow(&other.object()); }},
      {"loses its body", [](Thing& jar, Collider&) { DestroyNow(&jar.body); }},
      {"loses its shape", [](Thing& jar, Collider&) { DestroyNow(&jar.box); }},
      {"gets another body", [](Thing& jar, Collider&) { DestroyNow(&jar.body), jar.object.Add<Rigidbody>(); }},
      {"gets another shape", [](Thing& jar, Collider&) { DestroyNow(&jar.box), jar.object.Add<CircleCollider>(); }},
      {"stands still", [](Thing& jar, Collider&) { jar.body.SetBodyType(BodyType::Static); }},
      {"shrinks to nothing", [](Thing& jar, Collider&) { jar.object.SetLocalScale({0, 0, 1}); }},
      {"goes away", [](Thing& jar, Collider&) { jar.object.SetActive(false); }},
      {"blinks", [](Thing& jar, Collider&) { jar.object.SetActive(false), jar.object.SetActive(true); }},
      {"passes", [&](Thing& jar, Collider& other) { physics.IgnoreCollision(jar.box, other); }},
      {"joins", [](Thing& jar, Collider& other) { jar.object.SetParent(&other.object()); }},
      {"moves on", [](Thing& jar, Collider&) { jar.body.MovePosition({5, 5}), jar.body.AddImpulse({1, 1}); }},
      {"looks around",
       [&](Thing& jar, Collider& other) {
         physics.CollidersAt({0, 2}), physics.Sweep(jar.box, {0, -1}), physics.Overlapping(other),
             physics.Touching(other), physics.Ray({0, 9}, {0, -1});
       }},
      {"has a chick", [&](Thing&, Collider&) { NewThing("Chick", {0, 2.5f}).body.SetVelocity({0, -20}); }},
      {"fails", [](Thing&, Collider&) { throw std::runtime_error("oops"); }},
  };
  for (const Case& c : cases)
    for (bool isAtEnd : {false, true}) {
      SCOPED_TRACE(c.what);
      LogCatcher log;
      Ref<SceneObject> plank = &NewBox("Plank", {0, 2}, {3, 0.2f})->object();
      Thing jar = NewThing("Jar", {0, 2.7f});
      bool isDone = false;
      (isAtEnd ? jar.ear.atEnd : jar.ear.atBegin) = [&](Collider& other) {
        if (!std::exchange(isDone, true)) c.change(jar, other);
      };
      Run(20);
      if (plank) DestroyNow(plank);
      TheClock.scale = 0;
      Run(1);  // all memory of it is gone before the next step
      TheClock.scale = 1;
      Run(20);
      EXPECT_TRUE(isDone);
      std::vector<std::string> errors;
      if (c.what == std::string("fails"))
        errors = {isAtEnd ? "Ear \"Jar\" in a contact's end: oops" : "Ear \"Jar\" in a contact's begin: oops"};
      EXPECT_EQ(log.errors, errors);
      while (level.Children().back() != &floor.object()) DestroyNow(level.Children().back());
      Thing next = NewThing("Next", {0, 0.6f});
      Run(40);
      EXPECT_NEAR(next.body.Position().y, 0.5f, 0.03f);
      EXPECT_EQ(next.ear.Heard(), "1 begun");
      DestroyNow(&next.object);
    }
}
