#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Lists.h"

class BooksRandomizerData;

// How the books on a shelf can be in order.
ENUM(RandomizedBookSolutionType,
     IMAGE,             // one picture runs over all spines, from left to right
     HEIGHT,            // from low to high, from either side, as all that follow
     HEIGHT_SYMMETRIC,  // in pairs around the highest, the lowest outermost
     WIDTH,             // from narrow to wide
     WIDTH_SYMMETRIC,   // in pairs around the widest
     COLOUR,            // each shares a colour with the next
     SYMBOL)            // they count

// What lies on the shelf that evening.
struct Bookshelf {
  using Order = std::vector<int>;  // of books, from the left

  struct Symbol {
    Asset<Sprite> sprite;
    float y = 0;  // from the middle of the book
    bool isUpsideDown = false;
  };
  struct Book {
    float width = 0, height = 0;
    float leftEdge = 0;  // where its part of the picture begins
    std::vector<Symbol> symbols;
    Color body, print;
  };
  struct Solution {
    RandomizedBookSolutionType type{};
    Order order;
    bool IsSymmetric() const {
      return type == RandomizedBookSolutionType::HEIGHT_SYMMETRIC ||
             type == RandomizedBookSolutionType::WIDTH_SYMMETRIC;
    }
  };

  Ref<BooksRandomizerData> data;  // without it, the shelf is empty
  std::vector<Book> books;
  Solution first, second;
  Order start;
  Asset<Sprite> picture;  // that runs over the spines; may be empty
  Asset<Sprite> dream;    // what the cat will dream of

  bool Uses(RandomizedBookSolutionType type) const { return first.type == type || second.type == type; }
  bool IsSymmetric() const { return first.IsSymmetric() || second.IsSymmetric(); }
  bool IsSolved(const Solution& solution, const Order& row) const;
  static bool ShareColour(const Book& one, const Book& other);

  // An order of pairs, from its beginning. The two of a pair are alike, so either may come first.
  static bool IsStaircase(const auto& order, const auto& row) {
    return std::ranges::is_sorted(row, {}, [&](const auto& book) { return Helpers::IndexOf(order, book) / 2; });
  }
};
