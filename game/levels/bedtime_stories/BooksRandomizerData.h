#pragma once
#include "engine/core/SceneObject.h"
#include "game/levels/bedtime_stories/Bookshelf.h"

// From what shelves are made that a seed lays out.
class BooksRandomizerData : public Component {
 public:
  struct Symbol {
    Asset<Sprite> sprite;
    int value = 1;  // for how many it stands
    RECORD(sprite, value)
  };
  struct SymbolSet {
    std::string setName;
    std::vector<Symbol> symbols;
    RECORD(setName, symbols)
  };
  struct IllegalSolutionPair {
    RandomizedBookSolutionType SolutionA{}, SolutionB{};
    RECORD(SolutionA, SolutionB)
  };
  struct IllegalColourPair {
    Color mainColor;
    std::vector<Color> badCombinations;
    RECORD(mainColor, badCombinations)
  };
  struct Binding {
    Color color;
    Asset<Sprite> sprite;
    RECORD(color, sprite)
  };

  std::vector<Asset<Sprite>> SpineImages;               // pictures that run over all spines
  std::vector<SymbolSet> SymbolSets;                    // to count; each evening has one of them
  std::vector<Asset<Sprite>> UncountableSymbolsWide;    // only for decoration, of each set one
  std::vector<Asset<Sprite>> UncountableSymbolsNarrow;  // likewise, for narrow books
  std::vector<Asset<Sprite>> Dreams;                    // each evening has one of them, too
  std::vector<Binding> Bindings;                        // how a book looks in each colour
  Template BookPrefab;                                  // with a RandomizeableBookObject
  std::vector<IllegalSolutionPair> IncompatibleSolutions;
  std::vector<IllegalColourPair> IllegalColourPairs;  // not beside each other
  std::vector<RandomizedBookSolutionType> ExcludedSolutions;

  int minimumBookCount = 8, maximumBookCount = 10;  // fewer than that
  float bookMinimumWidth = 1;
  float bookMinimumWidthForImages = 1;  // where what is on the spines counts
  float bookMaximumWidth = 2;
  float bookMinimumHeight = 4, bookMaximumHeight = 6;
  int symbolCountMaximum = 9;     // books, where symbols count
  float symbolTopPadding = 0.5f;  // kept clear at both ends of a spine

  // ---- What isn't in question: how likely it varies all the same
  float randomizeHeightIfNotSolution = 1;
  float randomizeWidthIfNotSolution = 1;
  float randomizeColourIfNotSolution = 1;
  bool keepPatternIfNotSolution = true;  // prints have another colour than their book; else they are milk

  SETTINGS(Component, SpineImages, SymbolSets, UncountableSymbolsWide, UncountableSymbolsNarrow, Dreams, Bindings,
           BookPrefab, IncompatibleSolutions, IllegalColourPairs, ExcludedSolutions, minimumBookCount, maximumBookCount,
           bookMinimumWidth, bookMinimumWidthForImages, bookMaximumWidth, bookMinimumHeight, bookMaximumHeight,
           symbolCountMaximum, symbolTopPadding, randomizeHeightIfNotSolution, randomizeWidthIfNotSolution,
           randomizeColourIfNotSolution, keepPatternIfNotSolution)

  float GetMinimumWidth(bool spineDetailInSolution) const {
    return spineDetailInSolution ? bookMinimumWidthForImages : bookMinimumWidth;
  }
};
