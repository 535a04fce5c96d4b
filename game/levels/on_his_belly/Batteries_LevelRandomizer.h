#pragma once
#include "game/levels/on_his_belly/BatteryPuzzleRandomizerData.h"
#include "game/levels/on_his_belly/OnHisBellyLevel.h"

// Another battery box each day: for each compartment a size that fills it, and a picture that no other one has.
class Batteries_LevelRandomizer : public LayoutRandomizer<Batteries> {
 public:
  Ref<BatteryPuzzleRandomizerData> RngData;
  int maxBatteriesInSet = 8;  // a compartment takes fewer of them, unless they are the smallest
  SETTINGS(LayoutRandomizer, RngData, maxBatteriesInSet)

  Batteries Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }

 private:
  using BatterySizeSet = BatteryPuzzleRandomizerData::BatterySizeSet;
  struct Candidate {
    const BatterySizeSet* size;
    bool isTurned;
  };
  bool TryDraw(Random& random, Batteries& batteries, bool mayRepeat);
  std::vector<Candidate> CandidatesFor(Vec2Int compartment) const;
  bool BatteryBlendsInWithBackground(const Asset<Sprite>& sprite) const;
};
