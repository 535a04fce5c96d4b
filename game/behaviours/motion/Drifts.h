#pragma once
#include "engine/render/DrawPart.h"

// What floats on the spot: it is seen to drift a little, in a way of its own, unless it is carried or has its place.
class Drifts : public DrawPart {
 public:
  Vec2 reach = {0.12f, 0.08f};  // units to either side
  float seconds = 5;            // from one end to the other and back
  SETTINGS(DrawPart, reach, seconds)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  float m_time = 0;
  float m_calm = 1;  // 0 to 1, on the way
};
