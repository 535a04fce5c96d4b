#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/kitchen_calendar/Month.h"

// Another month each day: habits that come back in rhythms of a common length.
class Calendar_LevelRandomizer : public LayoutRandomizer<Month> {
 public:
  Ref<CalendarRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  Month Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }

 private:
  RandomStickerSetInfo DrawHabit(Random& random, int length, const std::vector<RandomStickerSetInfo>& earlier) const;
};
