#include "game/mechanics/sliding/Expandable.h"
#include "game/mechanics/sliding/ExpandableObjectLimiter.h"
#include "game/mechanics/switches/IndexedExpandableValue.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

// A tape that comes out to the right, from -2 to 2. It lies in a tray that doesn't lie in the middle.
struct Tape : Tray {
  Expandable& tape = Piece<Expandable>("Tape", {});

  Tape() {
    tray->SetLocalPosition({0.5f, -1, 0});
    tape.compressedEndpoint = End("In", -2);
    tape.extendedEndpoint = End("Out", 2);
    tape.snapOnTarget = false;
    tape.snapSpeedForExpand = 0.1f;
  }
  SceneObject* End(const char* name, float x) {
    SceneObject* end = NewObject(name, tray);
    end->SetPosition({x, 0, 0});
    return end;
  }
  ExpandableObjectLimiter& Stop(float extension, ExpandableObjectLimiter::LimitDirection direction) {
    auto& stop = *End("Stop", extension * 4 - 2)->Add<ExpandableObjectLimiter>();
    stop.objectToLimit = &tape;
    stop.direction = direction;
    return stop;
  }
  float PulledTo(float extension) {  // and where it comes to rest
    Put("Tape", {extension * 4 - 2, 1});
    EXPECT_NEAR(At("Tape").y, 0, 0.001f) << "it stays on its track";
    return std::round(tape.distanceAsPercentage() * 100) / 100;
  }
};

TEST_F(Tape, SlidesOnItsTrackAsFarAsItMay) {
  Begin();
  EXPECT_EQ(PulledTo(0.3f), 0.3f);
  EXPECT_EQ(PulledTo(1.5f), 1);
  EXPECT_EQ(PulledTo(-1), 0);
  tape.restrictions = {
      {&tape, "isBeingHeld", 1, 0.2f, 0.7f}, {&tape, "Placed", 0, 0.1f, 0.6f}, {&tape, "isFolded", 1, 0.5f, 0.5f}};
  Frames(2);
  EXPECT_EQ(PulledTo(1), 0.6f);
  EXPECT_EQ(PulledTo(0), 0.2f);
  EXPECT_EQ(log.errors.size(), 1u) << "what can't be asked is said once";
  log.errors.clear();
}

TEST_F(Tape, IsKeptBackAndPushedByWhatStandsInItsWay) {
  auto& stop = Stop(0.5f, ExpandableObjectLimiter::LimitDirection::EXPANSION);
  Begin();
  EXPECT_EQ(PulledTo(1), 0.5f);
  stop.object().SetPosition({-1, 3, 0});
  Frames(2);
  EXPECT_NEAR(tape.distanceAsPercentage(), 0.25f, 0.001f);
  stop.restrictionActive = false;
  EXPECT_EQ(PulledTo(1), 1);
  stop.restrictionActive = true;
  stop.direction = ExpandableObjectLimiter::LimitDirection::COMPRESSION;
  tape.restrictions.clear();
  EXPECT_EQ(PulledTo(0), 0.25f);
}

TEST_F(Tape, GoesToTheNearestMarkWithinItsReach) {
  int snaps = 0;
  OnEvent<GameEvent_ObjectSnapped> onSnap{[&](GameEventData&) { ++snaps; }};
  tape.snapToExpandablePresets = true;
  tape.snapPoints = {0.25f, 0.5f, 1};
  Begin();
  EXPECT_EQ(PulledTo(0.6f), 0.5f);
  EXPECT_EQ(PulledTo(0.9f), 1);
  Stop(0.9f, ExpandableObjectLimiter::LimitDirection::EXPANSION);
  Frames(3);
  EXPECT_EQ(PulledTo(1), 0.5f) << "the nearest mark lies behind the stop";
  tape.snapPoints.clear();
  EXPECT_EQ(PulledTo(0.6f), 0);
  EXPECT_EQ(snaps, 4);
}

TEST_F(Tape, TellsHowFarItIsOut) {
  auto& length = *tape.object().Add<IndexedExpandableValue>();
  length.expandableObj = &tape;
  length.expandableToIndicesTable = {{0, 0.5f, 1}, {0.4f, 0.9f, 3}};
  length.UpdateIndexPassively = false;
  Begin();
  for (auto [extension, index] : {Vec2{0.3f, 1}, {0.45f, 3}, {0, 0}, {0.8f, 3}, {1, 0}}) {
    Take("Tape");
    Carry({extension * 4 - 2, 0});
    const int before = length.CurrentIndex;
    Frames(2);
    EXPECT_EQ(length.CurrentIndex, before) << "not in the hand";
    Drop();
    EXPECT_EQ(length.CurrentIndex, index) << extension;
  }
}

TEST_F(Tape, MindsAStopForOtherReasonsToo) {
  auto& stop = Stop(0.7f, ExpandableObjectLimiter::LimitDirection::EXPANSION);
  tape.restrictions = {{&stop, "Placed", 0, 0, 0.5f}};
  Begin();
  EXPECT_EQ(PulledTo(1), 0.5f);
  stop.SetPlaced(true);
  EXPECT_EQ(PulledTo(1), 0.7f);
}

}  // namespace
