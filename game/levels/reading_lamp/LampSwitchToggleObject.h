#pragma once
#include "game/mechanics/switches/ToggleObject.h"

// A cord beneath a lamp's shade. What hangs on it as its first child is lit while it is on. Placed, it beckons no more.
class LampSwitchToggleObject : public ToggleObject {
 public:
  float LampRotationVisibility = 0;  // degrees from its centre, up to which the shade lets the hand at it
  SETTINGS(ToggleObject, LampRotationVisibility)

  float RotationVisibility() const { return LampRotationVisibility; }
  void SetToggle(bool toggleOn) override;

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void Taken();
  void ShowLit(bool isLit);

  bool m_startFlipped = false;
};
