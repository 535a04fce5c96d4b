#pragma once
#include <algorithm>
#include <vector>

#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"

// Picks, shuffles and turns. The number and order of the draws are part of each level's arrangement.
namespace Extensions {

// Both ends are included.
inline int RandomRange(Random& random, Vec2Int range) { return random.Int(range.x, range.y + 1); }
inline float RandomRange(Random& random, Vec2 range) { return random.Float(range.x, range.y); }

// On the straight line between the two: one draw serves both axes.
inline Vec2 RandomBetweenRanges(Random& random, Vec2 min, Vec2 max) {
  float part = random.Unit();
  return {Lerp(min.x, max.x, part), Lerp(min.y, max.y, part)};
}

template <class T> const T& RandomElement(Random& random, const std::vector<T>& list) {  // there has to be one
  return list.at(random.Int(0, static_cast<int>(list.size())));
}

// Degrees by which something lies askew that was laid down by hand.
inline float CarelessAngle(Random& random) {
  return RandomElement<float>(random, {15, 12.5f, 10, 7.5f, 5, -5, -7.5f, -10, -12.5f, -15});
}

// One draw for each element, also for the last.
template <class T> std::vector<T> Shuffled(Random& random, std::vector<T> list) {
  std::vector<T> shuffled;
  while (!list.empty()) {
    auto drawn = list.begin() + random.Int(0, static_cast<int>(list.size()));
    shuffled.push_back(std::move(*drawn));
    list.erase(drawn);
  }
  return shuffled;
}

template <class T> void Shuffle(Random& random, std::vector<T>& list) { list = Shuffled(random, std::move(list)); }

// Towards the end, and from there to the front: 1 makes the last element the first. Below 0 the other way.
template <class T> void Rotate(std::vector<T>& list, int count) {
  if (list.empty()) return;
  int size = static_cast<int>(list.size()), first = (size - count % size) % size;
  std::rotate(list.begin(), list.begin() + first, list.end());
}

}  // namespace Extensions
