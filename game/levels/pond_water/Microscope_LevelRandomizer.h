#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/pond_water/MicroscopeRandomizerData.h"

// Another drop of water each day.
class Microscope_LevelRandomizer : public LayoutRandomizer<WaterDrop> {
 public:
  Ref<MicroscopeRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  WaterDrop Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }

 private:
  std::vector<Asset<Sprite>> ChooseDecoys(Random& random, const std::vector<Asset<Sprite>>& used) const;
};
