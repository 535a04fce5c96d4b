#include "game/levels/bedtime_stories/Bookshelf.h"

#include <ranges>

bool Bookshelf::ShareColour(const Book& one, const Book& other) {
  return one.body == other.body || one.body == other.print || one.print == other.body || one.print == other.print;
}

// Two that follow each other in the order stand as far from either end.
static bool IsMirrored(const Bookshelf::Order& order, const Bookshelf::Order& row) {
  const int last = static_cast<int>(row.size()) - 1;
  for (int i = 0; i < last; ++i) {
    const int place = Helpers::IndexOf(row, order[i]);
    if (std::min(place, last - place) != i / 2) return false;
  }
  return true;
}

bool Bookshelf::IsSolved(const Solution& solution, const Order& row) const {
  using enum RandomizedBookSolutionType;
  if (solution.IsSymmetric())
    return IsMirrored(solution.order, row) || IsStaircase(solution.order, row) ||
           IsStaircase(solution.order, std::views::reverse(row));
  if (solution.type == COLOUR)
    return std::ranges::adjacent_find(row, [&](int a, int b) { return !ShareColour(books[a], books[b]); }) == row.end();
  return row == solution.order ||
         (solution.type != IMAGE &&
          std::ranges::equal(row.rbegin(), row.rend(), solution.order.begin(), solution.order.end()));
}
