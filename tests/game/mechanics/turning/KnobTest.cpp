#include "game/mechanics/turning/Knob.h"
#include "tests/game/objects/Tray.h"

namespace {

struct Dial : Tray {
  Knob& knob = *Box("Knob", {3, 1}, {3, 3}, "Object", *tray).object().Add<Knob>();
  float angle = 0;  // of the hand, seen from the knob

  void Hold(float at) {
    Carry(Around(angle = at));
    hand.PressMouse();
    Frames(2);
  }
  void Circle(float degrees) {  // by the clock
    for (const float end = angle - degrees; angle != end;) {
      const float before = knob.value;
      angle = MoveTowards(angle, end, 25);
      hand.MoveMouse(OnScreen(Around(angle)));
      Frames(1);
      EXPECT_LT(std::abs(knob.value - before), 27) << "it jumps at " << angle;
    }
  }
  Vec2 Around(float degrees) { return At("Knob") + HeadingOf(degrees).Turned({1.2f, 0}); }
};

TEST_F(Dial, ItsKnobFollowsTheHandRoundAndRound) {
  knob.minValue = -900;
  knob.maxRevolutions = 3;
  Begin();
  knob.SetValue(0.5f);
  EXPECT_NEAR(knob.value, -360, 0.01f);
  for (const float way : {500, -700, 10}) {
    const float before = knob.value;
    Hold(160);
    Circle(way);
    Release();
    EXPECT_NEAR(knob.value, before + way, 1);
    EXPECT_NEAR(ShorterTurn(-knob.value, knob.object().LocalRotation()), 0, 0.01f);
  }
  Hold(20);
  Circle(2000);
  EXPECT_NEAR(knob.percent(), 1, 1e-4f);
  Circle(-30);
  EXPECT_NEAR(knob.value, 150, 1) << "it leaves its end as soon as the hand turns back";
  Circle(30);
  Carry(At("Knob"));
  Carry(Around(-100));
  EXPECT_NEAR(knob.value, 180, 1) << "a hand in its middle has no hold";
}

// The hand has let go again before the next frame.
TEST_F(Dial, ItsKnobFollowsAQuickHand) {
  knob.minValue = -140;
  knob.maxRevolutions = 280 / 360.0f;
  knob.value = -84;
  Begin();
  for (const float way : {84, 70, -200}) {
    const float before = knob.value;
    PressAt(OnScreen(Around(90 - before)));
    hand.MoveMouse(OnScreen(Around(90 - before - way)));
    hand.ReleaseMouse();
    Frames(3);
    EXPECT_NEAR(knob.value, before + way, 1);
    Wait(0.6f);
  }
}

TEST_F(Dial, ItsKnobGoesOnByANotchAfterAShortTurn) {
  knob.notch = 90;
  knob.minValue = -360;
  knob.maxRevolutions = 2;
  Begin();
  float rests = 0;
  for (auto [way, goes] : {std::pair{30, 90}, {30, 90}, {-30, -90}, {100, 90}, {-200, -180}, {8, 0}}) {
    Hold(160);
    Circle(way);
    Release();  // and takes it again before it has settled
    EXPECT_NEAR(knob.restsAt, rests += goes, 0.01f) << way;
  }
}

TEST_F(Dial, ItsKnobIsPlacedWhereItBelongs) {
  knob.indicator = NewObject("Light", tray);
  knob.value = 60;
  Begin();
  EXPECT_FALSE(knob.indicator->IsActive());
  for (const float left : {6, 3}) {
    Hold(0);
    Circle(left - knob.value);
    EXPECT_EQ(knob.indicator->IsActive(), left < 5);
    Release();
    EXPECT_EQ(knob.Placed(), left < 5);
  }
  Wait(0.6f);
  EXPECT_NEAR(SignedAngle(knob.object().LocalRotation()), 0, 0.01f) << "it has settled";
  EXPECT_NEAR(knob.value, 0, 0.01f) << "and whoever reads it, too";
  Hold(90);
  Circle(40);
  EXPECT_NEAR(knob.value, 40, 1) << "and goes on from there";
}

TEST_F(Dial, ItsKnobSettlesElsewhereOnceItIsPlaced) {
  knob.minValue = -180;
  knob.successRotation = -20;
  knob.successThreshhold = 30;
  knob.value = 5;
  Begin();
  Hold(0);
  Release();
  Wait(0.6f);
  EXPECT_TRUE(knob.Placed());
  EXPECT_NEAR(knob.value, -20, 0.01f);
}

TEST_F(Dial, ItsKnobDoesntWaitForTheHandOnceItIsSwitchedOff) {
  Begin();
  Hold(0);
  knob.object().SetActive(false);
  Release();
  knob.object().SetActive(true);
  Frames(2);
  EXPECT_FALSE(knob.isBeingInteracted);
}

}  // namespace
