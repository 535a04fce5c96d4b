#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/crumb_street/Neighbourhood.h"

// Another street each day, with a tall house in its middle. Between two neighbours, the lower one reaches into the
// taller one. They lie about on the table, among crumbs.
class BreadTags_LevelRandomizer : public LayoutRandomizer<Neighbourhood> {
 public:
  static constexpr int MID_NOTCH_VERTICAL_SLOT_COUNT = 4;
  static constexpr float MID_NOTCH_TAG_HEIGHT_RANGE = 0.66f;  // of what a notch set has for its reach

  Ref<BreadTagsRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  Neighbourhood Draw(Random& random) override;
  void RandomizeLevel(int randomSeed, int minPaletteColorCount) override;  // and tells the interludes
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }
  std::vector<Ref<SceneObject>> GetCatSwipeObjects() const override;  // the houses

 private:
  using Size = BreadTagsRandomizerData::BreadTagSizeType;
  using Side = BreadTag::FeatureSideType;
  using Height = BreadTag::FeatureHeightType;
  using Slots = std::vector<int>;  // that no house of that size has taken yet

  std::vector<Neighbourhood::Crumb> CreateCrumbs(Random& random, int count) const;
  std::vector<Neighbourhood::House> CreateBreadTagsDetails(Random& random, int count) const;
  std::vector<Neighbourhood::Hand> CreateRandomBreadTagFeatures(Random& random, bool leftHasMidNotch, Size tagSize,
                                                                int leftSize, int rightSize, Slots& leftSlotsAvailable,
                                                                Slots& rightSlotsAvailable) const;
  void AddNotch(Random& random, Size size, Height height, Side side, Slots& slots,
                std::vector<Neighbourhood::Hand>& hands) const;
  void ScatterBreadTags(Random& random, std::vector<Neighbourhood::House>& houses) const;
  static std::vector<Vec2> CreateGridPositions(Random& random, int gridSize, int gridMargin, float cellRandomNormal);

  void Decorate(Random& random, Neighbourhood& street) const;
  void ShareOutGifts(Random& random, std::vector<Neighbourhood::House>& houses) const;
  float HeightOf(const Neighbourhood::House& house, const Neighbourhood::Hand& hand) const;
};
