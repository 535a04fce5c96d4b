#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/attic_window/StarrySky.h"
#include "game/levels/attic_window/TelescopeRandomizerData.h"

// Another night sky each day.
class Telescope_LevelRandomizer : public LayoutRandomizer<StarrySky> {
 public:
  static constexpr int REPOSITION_ANGULAR_STEP_COUNT = 36;  // directions in which a star looks for another place

  Ref<TelescopeRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  StarrySky Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }

 private:
  std::vector<VectorImageData> ChoosePictures(Random& random) const;
  static void SetDisplacedStars(Random& random, VectorImageData& imageData, int displaceCount);
  std::vector<Vec2> PositionPlaceableStars(Random& random, const VectorImageData& imageData) const;
  Vec2 MovedOffNodeStars(const VectorImageData& imageData, const std::vector<Vec2>& loose, Vec2 star, Vec2 area) const;
};
