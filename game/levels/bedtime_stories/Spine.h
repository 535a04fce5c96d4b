#pragma once
#include "engine/maths/Random.h"
#include "game/levels/bedtime_stories/BooksRandomizerData.h"

// What is printed on a spine, between two heights from the middle of its book.
struct Spine {
  float bottom = 0, top = 0;
  float padding = 0;  // kept clear at both ends

  float Middle() const { return (bottom + top) / 2; }
  float Mirrored(float y) const { return bottom + top - y; }

  // Symbols that stand for so many in all: one in the middle, the others in pairs above and below it.
  std::vector<Bookshelf::Symbol> SetSymbols(Random& random, int requiredSymbolCount,
                                            const std::vector<BooksRandomizerData::SymbolSet>& symbolSetPossibilities,
                                            bool requireCenterPiece) const;

  // One at both ends.
  bool CanFitSymbol(const Sprite& sprite) const;
  std::vector<Bookshelf::Symbol> SetUncountableSymbolDesign(const Asset<Sprite>& sprite) const;
};
