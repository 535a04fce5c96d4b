#include "engine/maths/Gradient.h"

#include <algorithm>

#include "engine/maths/Numbers.h"

Color Gradient::At(float t) const {
  if (m_keys.empty()) return {};
  const auto next = std::ranges::upper_bound(m_keys, t, {}, &Key::t);
  if (next == m_keys.begin()) return m_keys.front().color;
  if (next == m_keys.end()) return m_keys.back().color;
  const Key &a = next[-1], &b = *next;
  return Lerp(a.color, b.color, (t - a.t) / (b.t - a.t));
}
