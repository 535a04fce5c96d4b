#pragma once
#include "engine/render/DrawPart.h"

// As long as they are bothered by what hangs above them, boots crane towards their own washing. Turned over while
// nothing drips, they stand up again.
class Boots : public DrawPart {
 public:
  SETTINGS(DrawPart)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  float m_lean = 0;  // units to the right, for each upwards
  float m_over = 0;  // seconds that they have been turned over for nothing
};
