#pragma once
#include <vector>

// A value that changes along t, through its keys in a smooth line. Before the first and after the last key it keeps
// that key's value. Content writes [[0, 0], [1, 2.5]]; a key may add its own slopes: [t, value, in, out].
class Curve {
 public:
  struct Key {
    float t = 0, value = 0;
    float in = 0, out = 0;  // slopes on both sides
  };

  Curve() = default;
  explicit Curve(std::vector<Key> keys) : m_keys(std::move(keys)) {}
  static Curve Through(const std::vector<Key>& points);  // with slopes that make it smooth
  static Curve Line(float from = 0, float to = 1);       // over t from 0 to 1

  float At(float t) const;
  const std::vector<Key>& Keys() const { return m_keys; }
  bool IsEmpty() const { return m_keys.empty(); }

 private:
  std::vector<Key> m_keys;  // by rising t
};
