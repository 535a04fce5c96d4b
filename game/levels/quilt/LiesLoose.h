#pragma once
#include "engine/render/DrawPart.h"

// A patch that nothing holds yet: it is seen to lie a little askew, with a gap around it. Sewn on, it lies flat,
// and casts no shadow on its neighbours.
class LiesLoose : public DrawPart {
 public:
  float degrees = 2.5f;
  float size = 0.95f;  // of its own
  SETTINGS(DrawPart, degrees, size)

  // As PatchSeams has seen:
  bool isSewn = false;
  Vec2 pulled;  // by how many threads that don't hold, and where to

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  float m_looseness = 1;
  float m_shade = 0;  // of its shadow, while it is loose
  Vec2 m_gap;         // on the way
};
