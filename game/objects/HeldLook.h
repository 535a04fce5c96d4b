#pragma once
#include "engine/render/DrawPart.h"

// What the hand takes comes nearer: it is seen to grow, though its size changes at once, and its shadow falls further
// away. Both take a moment, as does the way back.
class HeldLook : public DrawPart {
 public:
  float shadowDistance = 2;  // while held, times the usual one
  SETTINGS(DrawPart, shadowDistance)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Enabled() override;
  void LateUpdate() override;

 private:
  float m_seenSize = 1;
  float m_height = 0;  // 0 to 1, on the way
};
