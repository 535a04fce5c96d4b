#pragma once
#include "engine/maths/Gradient.h"
#include "game/behaviours/scenery/AreaPopulator.h"

// A sky full of stars, and some of them twinkle in each frame.
class StarsPopulator : public AreaPopulator {
 public:
  int TwinkleStarsPerSecond = 1000;
  Gradient TwinkleColorRange;
  Template BGStarTrail;  // behind each, switched off; may be empty
  SETTINGS(AreaPopulator, TwinkleStarsPerSecond, TwinkleColorRange, BGStarTrail)

 protected:
  void Created() override;
  bool IsDecoration() const override { return true; }
  void Update() override;

 private:
  std::vector<Ref<SpriteRenderer>> m_bgStars;  // in the order in which they twinkle
  std::size_t m_bgStarIndex = 0;
};
