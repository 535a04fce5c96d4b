#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/tea_time/ClockShadowsRandomizerData.h"
#include "game/levels/tea_time/HourToFind.h"

// Another hour each day.
class Clock_LevelRandomizer : public LayoutRandomizer<HourToFind> {
 public:
  Ref<ClockShadowsRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  HourToFind Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }

 private:
  float GetRandomTargetTime(Random& random) const;
  std::vector<HourToFind::BranchShadowDetails> CreateRandomBranchShadowsDetails(Random& random, bool topPlaced) const;
};
