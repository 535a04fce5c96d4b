#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/bedtime_stories/BooksRandomizerData.h"

// Another shelf each evening: books that can be put in order by one thing, and then by another.
class Books_LevelRandomizer : public LayoutRandomizer<Bookshelf> {
 public:
  using RandomizedBookSolutionType = ::RandomizedBookSolutionType;

  Ref<BooksRandomizerData> rngData;
  float spaceBetweenBooks = 0.1f;
  float maxBoundsWidth = 16.75f;  // of all of them
  SETTINGS(LayoutRandomizer, rngData, spaceBetweenBooks, maxBoundsWidth)

  Bookshelf Draw(Random& random) override;
  std::vector<Asset<Sprite>> GetRandomizerHints() const override;  // of the two orders; there is one for each type

  static Bookshelf::Order GenerateShuffledIndices(Random& random, int indexCount);  // never straight on or back
  std::vector<Color> SortToAvoidIllegalColourPairs(Random& random, std::vector<Color> spineColors, int bookCount);

 private:
  using Order = Bookshelf::Order;
  struct Noise {
    Vec2 range;
    Vec2Int runLength;  // how many in a row are alike; fewer than its second
    float probability = 1;
  };

  void SetSolutions(Random& random, Bookshelf& shelf) const;
  void GenerateBooks(Random& random, Bookshelf& shelf);
  float GetMinimumBookWidth(const Bookshelf& shelf) const;
  void SetWidths(Random& random, Bookshelf& shelf) const;
  void SetHeights(Random& random, Bookshelf& shelf) const;
  void SetSymbols(Random& random, Bookshelf& shelf, int design) const;
  void SetColors(Random& random, Bookshelf& shelf);
  void SetStartOrder(Random& random, Bookshelf& shelf) const;
  bool IsLegal(const std::vector<Color>& cycle) const;
  static std::vector<float> DrawRuns(Random& random, int count, float first, const Noise& noise);
};
