#pragma once
#include <algorithm>
#include <utility>
#include <vector>

// Sorts by any question "does a come before b?", also one that contradicts itself: it then still ends and
// loses nothing, which std::sort does not promise. Equals keep their order.
template <class T, class Before> void StableSort(std::vector<T>& list, Before before) {
  std::vector<T> merged;
  merged.reserve(list.size());
  for (std::size_t run = 1; run < list.size(); run *= 2) {
    merged.clear();
    for (std::size_t start = 0; start < list.size(); start += 2 * run) {
      std::size_t left = start, middle = std::min(start + run, list.size());
      std::size_t right = middle, end = std::min(start + 2 * run, list.size());
      while (left < middle || right < end) {
        bool takeRight = left == middle || (right < end && before(list[right], list[left]));
        merged.push_back(std::move(list[takeRight ? right++ : left++]));
      }
    }
    list.swap(merged);
  }
}
