#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/spice_rack/SpiceJars.h"
#include "game/levels/spice_rack/SpiceJarsRandomizerData.h"

// Other spices each day: as many jars of one type on both boards, each board with two colours and a skyline of its own.
class SpiceJars_LevelRandomizer : public LayoutRandomizer<SpiceJars> {
 public:
  static constexpr int JARS_LIDS_COLOR_COUNT = 2, JARS_CONTENTS_COLOR_COUNT = 4;  // which the palette has at least
  static constexpr int SET_ONE_COLOR_A = 1, SET_ONE_COLOR_B = 2;                  // their places in it
  static constexpr int SET_TWO_COLOR_A = 3, SET_TWO_COLOR_B = 4;
  static constexpr int LID_COLOUR = 5;

  Ref<SpiceJarsRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  SpiceJars Draw(Random& random) override;  // what stands where is the level's to draw
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }

 private:
  bool MayMix(Color one, Color other) const;
};
