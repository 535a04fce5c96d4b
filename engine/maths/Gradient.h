#pragma once
#include <vector>

#include "engine/maths/Vector.h"

class ContentValue;

// A colour that changes along t, evenly from key to key. Before the first and after the last key it keeps that key's
// colour; without any it is white, which leaves pictures as they are. Content writes [[0, "straw"], [1, [1, 1, 1, 0]]].
class Gradient {
 public:
  struct Key {
    float t = 0;
    Color color;
  };

  Gradient() = default;
  explicit Gradient(std::vector<Key> keys) : m_keys(std::move(keys)) {}

  Color At(float t) const;

 private:
  std::vector<Key> m_keys;  // by rising t
};

void Read(const ContentValue& from, Gradient& gradient);
