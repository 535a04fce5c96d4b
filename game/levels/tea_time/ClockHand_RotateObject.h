#pragma once
#include <optional>

#include "game/mechanics/turning/RotateObject.h"

class ClockModel;

// A hand of a clock. It takes the time along, and stands wherever that puts it: heavily, so it stays a little behind
// the hand that holds it, but never misses a round. Over the hour hand, the minute hand is taken by its end alone.
class ClockHand_RotateObject : public RotateObject {
 public:
  bool IsHourHand = false;
  Ref<ClockModel> Clock;
  SETTINGS(RotateObject, IsHourHand, Clock)  // its rotationSpeed is the most that it is pulled by, in degrees a frame

  float UpdateInputRotation(Vec2 dragDelta) override;
  void SetRotation(float) override {}  // (replaces)
  void PerfectRotation() override {}

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Taken();
  float Follow(Vec2 hand);  // how far that has turned
  void LeaveRoom();

  std::optional<float> m_handAngle;  // where it was last; none while that is too near the middle
  float m_turned = 0;                // degrees, in that frame
  float m_behind = 0;                // likewise, in all
  bool m_isOverOther = false;
};
