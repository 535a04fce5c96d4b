#include "game/levels/popcorn_thread/ShuffleablesRepeatingPattern.h"

#include <algorithm>
#include <map>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(ShuffleablesRepeatingPattern)

std::string ShuffleablesRepeatingPattern::Kinds() const {
  std::string kinds;
  for (const DragObjectBase* thing : m_objectsInShuffle) kinds += thing->object().name.front();
  return kinds;
}

int ShuffleablesRepeatingPattern::GetSolutionId() {
  if (!CheckSolved()) {
    SetSolved(false);
    return -1;
  }
  return IsInOrder(Kinds()) ? 1 : -1;
}

bool ShuffleablesRepeatingPattern::IsPalindrome(const std::string& kinds) {
  return std::equal(kinds.begin(), kinds.end(), kinds.rbegin());
}

bool ShuffleablesRepeatingPattern::HasPatternOfLength(int length, const std::string& kinds) {
  return std::equal(kinds.begin() + length, kinds.end(), kinds.begin());
}

bool ShuffleablesRepeatingPattern::IsInOrder(const std::string& kinds) const {
  std::map<char, int> counts;
  for (char kind : kinds) ++counts[kind];
  if (counts.size() != 2)
    LogWarning(
        "ShuffleableRepeatingPattern currently only has a two-type pattern implemented. It's possible you may "
        "miss legal patterns.");
  if (kinds.empty() || (RequirePalindrome && !IsPalindrome(kinds))) return false;

  const int all = static_cast<int>(kinds.size()), longest = all / 2;
  const int fewest = std::ranges::min_element(counts, {}, [](auto& count) { return count.second; })->second;
  bool isFound = false;
  for (int length = std::max(1, std::min(all / (fewest + 1) + 1, longest)); length <= longest; ++length) {
    if (!HasPatternOfLength(length, kinds)) continue;
    if (MinNumRepeats > 0 && all / length < MinNumRepeats) return false;
    isFound = true;
  }
  return isFound;
}
