#pragma once
#include "game/levels/beach_finds/BeachFindsLevel.h"

// Each day the sea brings something else.
class Shells_LevelRandomizer : public LayoutRandomizer<Beach> {
 public:
  SETTINGS(LayoutRandomizer)

  Beach Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return m_bgColorExclusions; }

 private:
  std::vector<Color> m_bgColorExclusions;  // of the set that was drawn, and of all
};
