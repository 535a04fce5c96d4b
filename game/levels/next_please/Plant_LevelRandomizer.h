#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/next_please/Plant.h"

// Another customer each day, whose hair is alike on both sides but for a few leaves.
class Plant_LevelRandomizer : public LayoutRandomizer<Plant> {
 public:
  Ref<TrimPlantRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  Plant Draw(Random& random) override;

 private:
  void CreateStems(Random& random, Plant& plant) const;
  Vec2 GetStemDimensions(Random& random, float angle) const;
  void CreateBranches(Random& random, Plant::Stem& stem, int count) const;
  Plant::Branch DrawBranch(Random& random, const Plant::Stem& stem, float stemPosition) const;
};
