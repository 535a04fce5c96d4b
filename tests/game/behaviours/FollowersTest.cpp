#include "game/behaviours/followers/MatchParent.h"
#include "game/behaviours/followers/ObjectTracker.h"
#include "game/behaviours/followers/TrackGeometricMedian.h"
#include "game/behaviours/followers/TrackObject.h"
#include "tests/game/objects/Tray.h"

namespace {

struct Followers : testing::Test {
  World world;
  SceneObject& New(const char* name, Vec3 at, SceneObject* parent = nullptr) {
    SceneObject& object = *NewObject(name, parent);
    object.SetPosition(at);
    return object;
  }
  void Frame() { world.Frame(1 / 60.0f); }
};

TEST_F(Followers, ALidGoesWithItsPotUnlessItIsHeld) {
  SceneObject &pot = New("Pot", {1, 1}), &lid = New("Lid", {1, 3});
  auto* follow = lid.Add<TrackObject>();
  follow->objectToTrack = &pot;
  follow->coordSpace = TrackObject::CoordSpace::Global;
  follow->moveRelative = true;
  Frame();
  pot.SetPosition({5, 2});
  Frame();
  EXPECT_EQ(lid.Position(), Vec3(5, 4));
  follow->lockAxis = TrackObject::Axis::Y;
  Frame();
  EXPECT_EQ(lid.Position(), Vec3(5, 3));
  lid.SetLayer("IsBeingHeld");
  pot.SetPosition({-5, 2});
  Frame();
  EXPECT_EQ(lid.Position(), Vec3(5, 3));
}

TEST_F(Followers, AShadowKeepsToTheMiddleOfThePieces) {
  SceneObject& shadow = New("Shadow", {0, 0, 3});
  New("Left", {1, 2}, &shadow);
  New("Right", {3, 2}, &shadow);
  New("Hidden", {9, 9}, &shadow).SetActive(false);
  Ref<SceneObject> gone = &New("Gone", {50, 0});
  shadow.Add<TrackGeometricMedian>()->trackPoints = {&New("A", {0, 0}), &New("B", {1, 8}), &New("C", {6, 3}), gone};
  DestroyNow(gone);
  Frame();
  EXPECT_EQ(shadow.Position(), Vec3(1, 2, 3));
}

TEST_F(Followers, PinsMoveWithTheTrayOfTheirCushion) {
  SceneObject &tray = New("Tray", {2, 0}), &cushion = New("Cushion", {2, 1}, &tray), &pin = New("Pin", {2, 2});
  auto* match = pin.Add<MatchParent>();
  match->objToMatch = &cushion;
  Frame();
  tray.SetPosition({5, 0});
  EXPECT_EQ(pin.Position(), Vec3(5, 2));
  match->doMatch = false;
  Frame();
  tray.SetPosition({9, 0});
  EXPECT_EQ(pin.Position(), Vec3(5, 2));
}

TEST_F(Followers, ALabelTurnsAndGrowsWithItsJarAsFarAsItMay) {
  SceneObject &jar = New("Jar", {2, 0}), &label = New("Label", {0, 0});
  auto* follow = label.Add<ObjectTracker>();
  follow->TrackedObject = &jar;
  follow->PositionOffset = {1, 1};
  follow->ScalePositionOffset = true;
  jar.SetLocalScale({2, 3, 1});
  Frame();
  EXPECT_EQ(label.Position(), Vec3(4, 3));
  EXPECT_EQ(label.LocalScale(), Vec3(2, 3, 1));

  follow->ClampRotation = true;
  for (auto [limit, turn, expected] : {Vec3(45, 30, 30), {45, 50, 320}, {45, 100, 10}, {45, 350, 350}, {0, 200, 200}}) {
    follow->ClampedAngles = limit;
    jar.SetRotation(turn);
    Frame();
    EXPECT_NEAR(label.Rotation(), expected, 1e-3f) << turn;
  }

  label.SetParent(&jar);
  const Vec3 before = label.LocalPosition();
  jar.SetPosition({});
  Frame();
  EXPECT_EQ(label.LocalPosition(), before) << "it goes along anyway";
}

TEST_F(Tray, ALidThatWasTakenOffFollowsFromWhereItLies) {
  auto& slot = Slot("Hook", {3, 3}, Group("Hooks"));
  SceneObject& pot = Piece("Pot", {-3, 0}).object();
  auto& lid = Piece("Lid", {-3, 1}, {&slot});
  auto* follow = lid.object().Add<ObjectTracker>();
  follow->TrackedObject = &pot;
  follow->PositionOffset = {0, 0.5f};
  follow->ScalePositionOffset = true;
  follow->TrackScale = false;
  pot.SetLocalScale({2, 2, 1});
  Begin();
  Put("Pot", {-1, 0});
  EXPECT_EQ(At("Lid"), Vec2(-1, 1));
  Put("Lid", {1, -1});
  const Vec2 apart = At("Lid") - At("Pot");
  EXPECT_GT(apart.x, 1.5f);
  Put("Pot", {-4, 0});
  EXPECT_EQ(At("Lid") - At("Pot"), apart);
  Put("Lid", {3, 3});
  ASSERT_TRUE(lid.Placed());
  Put("Pot", {-1, 0});
  EXPECT_EQ(At("Lid"), Vec2(3, 3));
}

}  // namespace
