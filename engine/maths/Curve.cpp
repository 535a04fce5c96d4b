#include "engine/maths/Curve.h"

#include <algorithm>

Curve Curve::Through(const std::vector<Key>& points) {
  std::vector<Key> keys = points;
  auto slope = [&](std::size_t from, std::size_t to) {
    float run = keys[to].t - keys[from].t;
    return run > 0 ? (keys[to].value - keys[from].value) / run : 0;
  };
  for (std::size_t i = 0; i < keys.size(); ++i)
    keys[i].in = keys[i].out = keys.size() < 2 ? 0 : slope(i ? i - 1 : 0, std::min(i + 1, keys.size() - 1));
  return Curve(keys);
}

Curve Curve::Line(float from, float to) { return Through({{0, from}, {1, to}}); }

float Curve::At(float t) const {
  if (m_keys.empty()) return 0;
  auto next = std::upper_bound(m_keys.begin(), m_keys.end(), t, [](float t, const Key& key) { return t < key.t; });
  if (next == m_keys.begin()) return m_keys.front().value;
  if (next == m_keys.end()) return m_keys.back().value;
  const Key &a = next[-1], &b = *next;
  float run = b.t - a.t, u = (t - a.t) / run, v = 1 - u;  // a cubic between the two, with the slopes at its ends
  return v * v * ((1 + 2 * u) * a.value + u * run * a.out) + u * u * ((1 + 2 * v) * b.value - v * run * b.in);
}
