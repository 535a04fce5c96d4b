#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/maths/Random.h"
#include "game/layouts/DrawLegal.h"

// For kinds of day whose things can be put in order in two ways, and whose day counts once both are found.
namespace TwoOrders {

// The ways to solve it that the player has found of the day that is played, as its record names them. None once that is
// all of them: then the day begins anew.
std::vector<std::string> FoundBefore();
// Whether this way, with those before, is all of them.
bool IsLast(const std::string& solutionId, const std::vector<std::string>& foundBefore);

// Whatever has several pairs { SolutionA, SolutionB } that may not come together. One with itself never comes at all.
template <class Pairs, class Type> bool GoTogether(const Pairs& incompatible, Type first, Type second) {
  auto isOne = [&](Type type) { return type == first || type == second; };
  return first != second && std::ranges::none_of(incompatible, [&](const auto& pair) {
           return isOne(pair.SolutionA) && isOne(pair.SolutionB);
         });
}

// Two of these that go together. A first one that goes with none is drawn again.
template <class Pairs, class Type>
std::pair<Type, Type> Draw(Random& random, const std::vector<Type>& types, const Pairs& incompatible) {
  auto draw = [&] { return types.at(random.Int(0, static_cast<int>(types.size()))); };
  const Type first = DrawLegal(
      "first order", draw,
      [&](Type type) {
        return std::ranges::any_of(types, [&](Type other) { return GoTogether(incompatible, type, other); });
      },
      types);
  return {first,
          DrawLegal("second order", draw, [&](Type type) { return GoTogether(incompatible, first, type); }, types)};
}

// Of the notebook, which has one for each type.
template <class Pages, class Type> Pages PagesFor(const Pages& all, Type first, Type second) {
  Pages pages;
  for (const auto page : {static_cast<std::size_t>(first), static_cast<std::size_t>(second)})
    if (page < all.size()) pages.push_back(all[page]);
  return pages;
}

std::vector<int> FromZero(int count);                            // 0, 1, 2...
std::vector<int> Mixed(Random& random, std::vector<int> order);  // one draw for each
bool RisesAndFalls(const std::vector<int>& order);               // it runs neither forwards nor backwards

}  // namespace TwoOrders
