#pragma once
#include "game/mechanics/turning/HandFollower.h"

class ClockModel;

// A hand of a clock. It takes the time along, and stands wherever that puts it.
class ClockHand_RotateObject : public HandFollower {
 public:
  bool IsHourHand = false;
  Ref<ClockModel> Clock;
  SETTINGS(HandFollower, IsHourHand, Clock)

  float UpdateInputRotation(Vec2 dragDelta) override;
  void SetRotation(float) override {}  // (replaces)
  void PerfectRotation() override {}
};
