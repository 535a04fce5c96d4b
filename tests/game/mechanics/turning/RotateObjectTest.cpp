#include "game/mechanics/turning/RotateObject.h"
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

}  // namespace
