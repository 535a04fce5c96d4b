#include "game/layouts/TwoOrders.h"

#include <functional>
#include <numeric>

#include "engine/maths/StableSort.h"
#include "game/daily/RuzirEdozData.h"
#include "game/flow/GameManager.h"
#include "game/helpers/Lists.h"

std::vector<std::string> TwoOrders::FoundBefore() {
  const RuzirEdozDetails* day = GameManager::Instance()->PlayedRuzirEdoz();
  return day && !day->IsComplete() ? day->SolvedIds() : std::vector<std::string>();
}

bool TwoOrders::IsLast(const std::string& solutionId, const std::vector<std::string>& foundBefore) {
  return !foundBefore.empty() && !Helpers::Contains(foundBefore, solutionId);
}

std::vector<int> TwoOrders::FromZero(int count) {
  std::vector<int> order(count);
  std::iota(order.begin(), order.end(), 0);
  return order;
}

std::vector<int> TwoOrders::Mixed(Random& random, std::vector<int> order) {
  constexpr int keys = 1000;
  std::vector<std::pair<int, int>> keyed;
  for (const int index : order) keyed.emplace_back(random.Int(0, keys), index);
  StableSort(keyed, [](const auto& a, const auto& b) { return a.first < b.first; });
  std::ranges::transform(keyed, order.begin(), [](const auto& entry) { return entry.second; });
  return order;
}

bool TwoOrders::RisesAndFalls(const std::vector<int>& order) {
  return std::ranges::adjacent_find(order, std::less()) != order.end() &&
         std::ranges::adjacent_find(order, std::greater()) != order.end();
}
