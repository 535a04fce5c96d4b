#pragma once
#include "game/answers/Beckons.h"

class RadialObject;

// One of a ring that lies too close. As the hand takes the ring, it swims a stroke outwards, to where it would like to
// be, and drifts back. Once the hand has turned that and rests, it swims two.
class ReachesOut : public Beckons {
 public:
  float room = 2.6f;  // units from the ring's middle, from where on it is content
  SETTINGS(Beckons, room)

  float Reach() const;  // units that it is seen further out
  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Enabled() override;
  void Update() override;
  bool IsDue() const override;                    // (replaces)
  void Beckon() override { m_swims = kStrokes; }  // (replaces)

 private:
  static constexpr float kStroke = 0.8f, kStrokes = 2 * kStroke;  // seconds
  void Taken(RadialObject&) { m_swims = kStroke; }
  float Lacks() const;  // units; 0 when it is content

  float m_swims = 0;  // seconds that are left
};
