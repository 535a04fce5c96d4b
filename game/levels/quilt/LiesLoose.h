#pragma once
#include "engine/render/DrawPart.h"

// A patch that nothing holds yet: it is seen to lie a little askew, with a gap around it. Sewn on, it lies flat.
class LiesLoose : public DrawPart {
 public:
  float degrees = 2.5f;
  float size = 0.95f;  // of its own
  SETTINGS(DrawPart, degrees, size)

  bool isSewn = false;  // as PatchSeams has seen

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  float m_looseness = 1;
};
