#pragma once
#include "engine/render/DrawPart.h"

// What can't stay where it was put is seen to rock there and then to hang askew, until it or something else is taken.
// It turns about the point by which it hangs, or else about its position.
class SitsAskew : public DrawPart {
 public:
  float degrees = 9;  // how far it leans, beyond what it is turned by already
  SETTINGS(DrawPart, degrees)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  float m_since = 0;  // seconds that it has been out of place at rest
  float m_lean = 0;   // 0 to 1, on the way
};
