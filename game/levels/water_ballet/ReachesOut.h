#pragma once
#include "game/answers/Beckons.h"

class RadialObject;

// One of a ring that lies too close. Once the hand has turned that and rests, it swims two strokes outwards, to where
// it would like to be, and drifts back.
class ReachesOut : public Beckons {
 public:
  float room = 2.6f;  // units from the ring's middle, from where on it is content
  SETTINGS(Beckons, room)

  float Reach() const;  // units that it is seen further out
  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Update() override;
  bool IsDue() const override;                    // (replaces)
  void Beckon() override { m_swims = kStrokes; }  // (replaces)

 private:
  static constexpr float kStroke = 0.8f, kStrokes = 2 * kStroke;  // seconds
  bool IsContent() const;

  float m_swims = 0;  // seconds that are left
};
