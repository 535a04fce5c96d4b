#include "game/mechanics/dance/checkers/MatchRadialAngleSuccess.h"
#include "game/mechanics/dance/checkers/SetRadialSpeedSolveChecker.h"
#include "tests/OnEvent.h"
#include "tests/game/mechanics/dance/Ballroom.h"

namespace {

struct DancingRings : Ballroom {
  RadialObject& ring = Ring("Ring", 6, 3);
};

TEST_F(DancingRings, EnterOnceTheirDanceBegins) {
  tray->SetActive(true);
  dance.Initialize(1);
  Frames(2);
  EXPECT_EQ(ring.object().LocalScale().x, 0);
  Wait(4);
  for (int i = 0; i < 6; ++i) {
    const std::string name = "Ring " + std::to_string(i);
    EXPECT_LT(Length(At(name) - Around(60.0f * i, 3)), 0.01f) << name;
    EXPECT_NEAR(Thing(name).LocalRotation(), 60.0f * i, 0.01f);
  }
}

TEST_F(DancingRings, TurnWithTheHandAlsoPastTheirSeam) {
  Begin();
  for (const float way : {170, -340, 500, 20}) {
    const float before = ring.object().LocalRotation();
    Sweep("Ring 2", way);
    EXPECT_NEAR(ShorterTurn(before + way, ring.object().LocalRotation()), 0, 0.5f);
  }
  EXPECT_NEAR(ring.radius, 3, 1e-4f);
}

TEST_F(DancingRings, WidenAndTurnInOneStroke) {
  ring.humanAdjustableRadius = true;
  ring.humanMinRadius = 2;
  ring.humanMaxRadius = 4;
  Begin();
  Sweep("Ring 1", 50, 0.5f);
  EXPECT_NEAR(Angle(ring), 50, 0.5f);
  EXPECT_NEAR(ring.radius, 3.5f, 0.02f);
  EXPECT_NEAR(Length(At("Ring 4")), 3.5f, 0.02f);
  Sweep("Ring 4", 0, 1);
  EXPECT_NEAR(ring.radius, 4, 1e-4f);
  Sweep("Ring 4", 0, -3);
  EXPECT_NEAR(ring.radius, 2, 1e-4f);
}

TEST_F(DancingRings, FollowAFastHandNoFasterThanTheyMay) {
  ring.capRotationalSpeed = true;
  ring.maxAngularSpeedPerSecond = 120;
  Begin();
  Take("Ring 0");
  Carry(Around(80, 3));
  EXPECT_NEAR(Angle(ring), 4, 0.1f);
  EXPECT_EQ(ring.currSpinDirection, RadialObject::SpinDirection::COUNTERCLOCKWISE);
  Carry(Around(-20, 3));
  EXPECT_EQ(ring.currSpinDirection, RadialObject::SpinDirection::CLOCKWISE) << "it turns back at once";
  Wait(2);
  EXPECT_NEAR(Angle(ring), -20, 0.1f);
  EXPECT_EQ(ring.currSpinDirection, RadialObject::SpinDirection::STATIONARY);
}

TEST_F(DancingRings, HoldStillInTheHandThatTakesThemOutOfTheirSwing) {
  ring.solver = tray->Add<SetRadialSpeedSolveChecker>();
  ring.swingBack = true;
  ring.maxRotation = 30;
  ring.swingSpeed = 1;
  Begin();
  Sweep("Ring 0", 60);
  Frames(10);
  Take("Ring 1");
  const float taken = Angle(ring);
  Frames(30);
  EXPECT_NEAR(Angle(ring), taken, 0.5f);
  Release();
}

struct MatchingRings : DancingRings {
  RadialObject& inner = Ring("Inner", 6, 1.5f);
  MatchRadialAngleSuccess& judge = *tray->Add<MatchRadialAngleSuccess>();

  MatchingRings() {
    judge.allRadials = {&ring, &inner};
    judge.matchOnAngle = true;
    judge.minimumAngularPrecision = 8;
    ring.solver = inner.solver = &judge;
  }
};

TEST_F(MatchingRings, MatchWhereTheyLookAlikeAndSettleThere) {
  judge.symmetryAngle = 60;
  ring.object().SetLocalRotation(25);
  Begin();
  Sweep("Inner 0", 100);
  EXPECT_FALSE(dance.IsSolved);
  Sweep("Inner 0", 40);
  EXPECT_TRUE(dance.IsSolved);
  Frames(20);
  EXPECT_NEAR(std::remainder(Angle(inner) - Angle(ring), 60.0f), 0, 0.1f);
}

TEST_F(MatchingRings, BecomeEquallyWideAlsoWhileTheySway) {
  Ring("Open", 3, 0.8f);
  judge.matchOnAngle = false;
  judge.matchOnRadius = true;
  judge.minimumRadiusPrecision = 0.4f;
  ring.humanAdjustableRadius = true;
  Begin();
  for (RadialChild* child : inner.radialObjects) child->animator->QueueWiggle(8);
  Frames(40);
  Sweep("Ring 0", 0, 1.7f - ring.radius);
  EXPECT_TRUE(inner.Placed());
  Wait(3);
  EXPECT_NEAR(Length(inner.radialObjects[0]->object().Position().xy()), ring.radius, 0.05f);
}

TEST_F(MatchingRings, LeaveOnceTheyAreInOrderAndLetTheNextDanceIn) {
  inner.object().SetLocalRotation(10);
  int solved = 0;
  OnEvent<GameEvent_ObjectControllerSolved> onSolved([&](GameEventData&) { ++solved; });
  SceneObject& next = *NewObject("Next", tray->Parent());
  next.SetActive(false);
  dance.nextDance = next.Add<RadialDance>();
  Begin();
  Sweep("Ring 0", 9);
  EXPECT_EQ(solved, 1);
  EXPECT_FALSE(next.IsActive());
  Until("the next dance begins", [&] { return next.IsActive(); }, 5);
  EXPECT_FALSE(tray->IsActive());
}

}  // namespace
