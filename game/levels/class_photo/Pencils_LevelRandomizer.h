#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/class_photo/PencilRow.h"

// Another class each day: pencils that can be put in order by one thing, and then by another.
class Pencils_LevelRandomizer : public LayoutRandomizer<PencilRow> {
 public:
  using RandomizedPencilSuccessType = ::RandomizedPencilSuccessType;
  static constexpr int LEVEL_ITEMS_COLOR_COUNT = 2;
  static constexpr int PENCIL_BODY_COLOR_INDEX = 1;  // in LevelColors

  Ref<PencilsRandomizerData> RngData;
  int pencilCount = 7;
  Vec2 PlacementRange{14, 4};      // in which they are scattered
  Vec2 MinimumDistanceFromCenter;  // of that, what is left free in the middle
  SETTINGS(LayoutRandomizer, RngData, pencilCount, PlacementRange, MinimumDistanceFromCenter)

  PencilRow Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }
  std::vector<Asset<Sprite>> GetRandomizerHints() const override;  // of the two orders; there is one for each type

  // For as many pencils, from the first colour to the last.
  static std::vector<Color> GenerateColors(const std::vector<Color>& colors, int pencilCount);

 private:
  bool LegalColourCombo(const PencilRow& row) const;
  bool HidesHardness() const;
  std::vector<Color> GetLegalColorSet(Random& random, const std::vector<ColorSchemesData::ColorSet>& colorSets) const;
};
