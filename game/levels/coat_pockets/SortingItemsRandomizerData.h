#pragma once
#include "engine/core/Component.h"
#include "game/levels/coat_pockets/SortingItems.h"

// From what a day fills the pockets of a coat.
class SortingItemsRandomizerData : public Component {
 public:
  struct SpriteSet {  // of one colour; in each set, the pictures of all kinds come in the same order
    std::vector<Asset<Sprite>> sprites;
    RECORD(sprites)
  };
  struct SortingItemsDetails {
    int colorIndex = 0, itemIndex = 0;
  };

  std::vector<SpriteSet> SpriteSets;
  std::vector<SoundMaterial> Materials;  // of all kinds
  std::vector<Vec2> Places;              // where they lie; with fewer than things, the others lie between two of them
  std::vector<Color> BackgroundColorExclusions;
  std::vector<Asset<Sprite>> Linings;
  std::vector<SortingItems::Lodger> Lodgers;
  SETTINGS(Component, SpriteSets, Materials, Places, BackgroundColorExclusions, Linings, Lodgers)

  // As many kinds in as many colours.
  std::vector<SortingItemsDetails> GetRandomSortingItems(Random& random, int count) const;
  static std::vector<int> GetRandomIndexesInRange(Random& random, int count, int range);  // no two alike
};
