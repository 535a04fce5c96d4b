#pragma once
#include <algorithm>
#include <vector>

#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"

// Picks, shuffles and turns. The number and order of the draws from TheRandom are part of each level's arrangement.
namespace Extensions {

inline int RandomRange(Vec2Int range) { return TheRandom.Int(range.x, range.y + 1); }  // both ends included
inline float RandomRange(Vec2 range) { return TheRandom.Float(range.x, range.y); }

// On the straight line between the two: one draw serves both axes.
inline Vec2 RandomBetweenRanges(Vec2 min, Vec2 max) {
  float part = TheRandom.Unit();
  return {Lerp(min.x, max.x, part), Lerp(min.y, max.y, part)};
}

template <class T> const T& RandomElement(const std::vector<T>& list) {  // there has to be one
  return list.at(TheRandom.Int(0, static_cast<int>(list.size())));
}

template <class T> std::vector<T> Shuffled(std::vector<T> list) {  // one draw for each element, also for the last
  std::vector<T> shuffled;
  while (!list.empty()) {
    auto drawn = list.begin() + TheRandom.Int(0, static_cast<int>(list.size()));
    shuffled.push_back(std::move(*drawn));
    list.erase(drawn);
  }
  return shuffled;
}

template <class T> void Shuffle(std::vector<T>& list) { list = Shuffled(std::move(list)); }

// Towards the end, and from there to the front: 1 makes the last element the first. Below 0 the other way.
template <class T> void Rotate(std::vector<T>& list, int count) {
  if (list.empty()) return;
  int size = static_cast<int>(list.size()), first = (size - count % size) % size;
  std::rotate(list.begin(), list.begin() + first, list.end());
}

}  // namespace Extensions
