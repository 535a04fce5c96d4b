#pragma once
#include "engine/render/DrawPart.h"

// One of a ring that lies too close. Once the hand has turned that and rests, it swims two strokes outwards, to where
// it would like to be, and drifts back, again and again.
class ReachesOut : public DrawPart {
 public:
  float room = 2.6f;  // units from the ring's middle, from where on it is content
  SETTINGS(DrawPart, room)

  float Reach() const;  // units that it is seen further out
  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Update() override;

 private:
  bool m_wasTurned = false;  // the ring, by hand
  float m_rests = 0;         // seconds since then
};
