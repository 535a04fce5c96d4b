#include "game/mechanics/turning/HandFollower.h"
#include "game/mechanics/turning/Rotateables.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

struct Plates : Tray {
  SceneObject& nail = *NewObject("Nail", tray);
  RotateObject& plate = *Box("Plate", {0, -1}, {2, 2}, "Object", nail).object().Add<RotateObject>();

  Plates() { plate.rotationSpeed = 40; }
  float Angle() { return SignedAngle(nail.LocalRotation()); }
  void Turn(float way) {  // to the right
    Take("Plate");
    Carry(At("Plate") + Vec2{way, 0});
    Release();
  }
};

TEST_F(Plates, SettleAtTheirRightAngleWhenTheyAreCloseToIt) {
  plate.successAngle = 30;
  plate.successThreshhold = 5;
  int drops = 0;
  OnEvent<GameEvent_ObjectDropped> onDrop([&](GameEventData& data) { drops += data.LevelObject == &plate; });
  Begin();
  Turn(1);
  EXPECT_NEAR(Angle(), 20, 0.5f);
  EXPECT_FALSE(plate.Placed());
  plate.delayPlaced = true;
  Turn(0.4f);
  EXPECT_FALSE(plate.Placed()) << "not yet";
  plate.delayPlaced = false;
  Turn(0.01f);
  EXPECT_TRUE(plate.Placed());
  Wait(0.2f);
  EXPECT_NEAR(Angle(), 30, 0.01f);
  EXPECT_EQ(drops, 4) << "the last one is also told as it is placed";
  Turn(1);
  EXPECT_FALSE(plate.Placed());
  plate.SetPlaced(true);
  plate.allowReplacement = false;
  const float before = Angle();
  Turn(1);
  EXPECT_EQ(Angle(), before) << "it stays for good";
}

TEST_F(Plates, KeepWithinTheirLimitsOrSwingToTheOtherSide) {
  plate.successAngle = 170;
  plate.centerAngle = 10;
  plate.maxRotation = 45;
  Begin();
  Turn(4);
  EXPECT_NEAR(Angle(), 55, 0.01f);
  EXPECT_NEAR(plate.PositionInRange(), 1, 1e-4f);
  plate.SetPositionInRange(0.25f);
  EXPECT_NEAR(Angle(), -12.5f, 0.01f);

  plate.centerAngle = 0;
  plate.swingBack = true;
  Turn(4);
  EXPECT_GT(Angle(), 60);
  Wait(0.2f);
  EXPECT_NEAR(Angle(), -43, 0.01f);
}

TEST_F(Plates, SwingPastTheCentreHoweverFarTheyWereTurned) {
  plate.maxRotation = 120;
  plate.swingBack = true;
  plate.swingSpeed = 0.5f;
  Begin();
  Turn(7.5f);
  Wait(0.25f);
  EXPECT_LT(std::abs(Angle()), 60);
}

TEST_F(Plates, StayWhereTheyWerePlacedForGood) {
  plate.maxRotation = 45;
  plate.swingBack = true;
  plate.successAngle = 60;
  plate.successThreshhold = 5;
  plate.allowReplacement = false;
  Begin();
  Turn(3);
  EXPECT_TRUE(plate.Placed());
  Wait(0.3f);
  Turn(0);
  Wait(0.3f);
  EXPECT_NEAR(Angle(), 60, 0.01f);
}

TEST_F(Plates, DontWaitForTheHandOnceTheyAreSwitchedOff) {
  Begin();
  Take("Plate");
  plate.object().SetActive(false);
  Release();
  plate.object().SetActive(true);
  Frames(2);
  EXPECT_FALSE(plate.isBeingInteractedWith);
}

// Turned by a hand that goes round the nail.
struct Clock : Tray {
  SceneObject& nail = *NewObject("Nail", tray);
  HandFollower& clock = *Box("Clock", {1, 0}, {4, 4}, "Object", nail).object().Add<HandFollower>();

  Clock() {
    nail.SetLocalPosition({2, -1, 0});
    clock.rotationSpeed = 3600;
  }
  Vec2 Around(float degrees, float distance = 1.5f) {
    return nail.Position().xy() + HeadingOf(degrees).Turned({distance, 0});
  }
  void Turn(float from, std::initializer_list<float> ways, float distance = 1.5f) {
    PressAt(OnScreen(Around(from, distance)));
    for (const float way : ways) Carry(Around(way));
    Release();
  }
};

TEST_F(Clock, StaysUnderTheHandThatHasTakenIt) {
  nail.SetLocalRotation(70);
  Begin();
  Turn(40, {100, 170, 230});
  EXPECT_NEAR(SignedAngle(nail.LocalRotation()), 70 + 190 - 360, 0.5f);
  Turn(0, {50, 20}, 0);
  EXPECT_NEAR(SignedAngle(nail.LocalRotation()), -100 - 30, 0.5f)
      << "in its middle it is held once the hand leaves that";
  clock.maxRotation = 140;
  Turn(0, {-40});
  EXPECT_NEAR(SignedAngle(nail.LocalRotation()), -140, 0.5f);
}

TEST_F(Clock, PointsItsHandsAtThePlayers) {
  clock.pointsAtHand = true;
  clock.rotationSpeed = 60;
  Begin();
  PressAt(OnScreen(Around(0)));
  Wait(0.5f);
  EXPECT_NEAR(SignedAngle(nail.LocalRotation()), -30, 3) << "it takes its time";
  Wait(1.5f);
  EXPECT_NEAR(SignedAngle(nail.LocalRotation()), -90, 0.1f);
}

TEST_F(Clock, IsWhereAQuickHandHasLetItGo) {
  clock.rotationSpeed = 10800;
  Begin();
  PressAt(OnScreen(Around(40)));
  hand.MoveMouse(OnScreen(Around(-70)));
  hand.ReleaseMouse();
  Frames(3);
  EXPECT_NEAR(SignedAngle(nail.LocalRotation()), -110, 0.5f);
}

TEST_F(Plates, AreSolvedOnceAllAreStraight) {
  SceneObject& other = *NewObject("Other Nail", tray);
  auto& second = *Box("Second", {4, 1}, {2, 2}, "Object", other).object().Add<RotateObject>();
  auto& plates = *tray->Add<Rotateables>();
  plates.rotateObjects = std::vector<Ref<LevelObject>>{&plate, &second};
  plate.rotationSpeed = second.rotationSpeed = 40;
  plate.successAngle = 20;
  other.SetLocalRotation(-20);
  Begin();
  Turn(1);
  EXPECT_FALSE(plates.IsSolved);
  Take("Second");
  Carry(At("Second") + Vec2{1, 0});
  Release();
  EXPECT_TRUE(plates.IsSolved);
  Turn(1);
  EXPECT_FALSE(plates.IsSolved) << "one has been turned away again";
}

}  // namespace
