#pragma once
#include <optional>

#include "engine/maths/Numbers.h"
#include "game/objects/LevelObject.h"

// Turned about its own middle by a hand that circles it, as often round as it goes: a radio's knob, a tap. Let go close
// enough to 0 degrees, it is placed.
class Knob : public LevelObject {
 public:
  float value = 0;           // degrees that it is turned by the clock
  float maxRevolutions = 1;  // from its lowest value to its highest
  float minValue = -30;
  float successRotation = 0;    // where it settles once it is placed
  float successThreshhold = 5;  // the two together: so far from 0 it still counts as placed
  float notch = 0;              // degrees from one to the next: let go, it settles in one; 0 for none
  Ref<SceneObject> indicator;   // shown while it would be placed; may be empty
  SETTINGS(LevelObject, value, maxRevolutions, minValue, successRotation, successThreshhold, notch, indicator)

  bool isBeingInteracted = false;  // the hand holds it
  float restsAt = 0;               // where it was let go, or is settling

  float maxValue() const { return minValue + maxRevolutions * 360; }
  bool KnobInSuccessRange() const { return IsInSuccessRange(value); }
  float NearestNotch(float degrees) const { return Round(degrees / notch) * notch; }
  // From 0 to 1 between its ends.
  float percent() const { return maxRevolutions > 0 ? (value - minValue) / (maxValue() - minValue) : 0; }
  void SetValue(float normalized);
  void SettleAt(float degrees);  // turns there by itself, as if a hand had let it go

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  void KnobClicked();
  void KnobInteractionEnded();
  void LetGo();
  float NotchMeant() const;
  void FollowHand();
  float WayOf(float shorter) const;
  bool IsInSuccessRange(float degrees) const { return std::abs(degrees) < successRotation + successThreshhold; }
  void TurnTo(float degrees);
  void Settle(float degrees, float) { TurnTo(degrees); }

  // Of the hand in the last frame, seen from its middle; none while that is too near.
  std::optional<float> m_handAngle;
};
