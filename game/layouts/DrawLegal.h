#pragma once
#include <algorithm>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/Log.h"

// Draws until the result is legal. Should 1,000 draws bring nothing, it is the first legal one of `all`; and if there
// is none, the last draw, with an error.
template <class Draw, class Legal, class T = std::invoke_result_t<Draw&>>
T DrawLegal(const std::string& what, Draw draw, Legal isLegal, const std::type_identity_t<std::vector<T>>& all = {}) {
  constexpr int tries = 1000;
  for (int i = 1; i < tries; ++i)
    if (T drawn = draw(); isLegal(drawn)) return drawn;
  T last = draw();
  if (isLegal(last)) return last;
  const auto found = std::find_if(all.begin(), all.end(), isLegal);
  if (found != all.end()) return *found;
  LogError("could not find legal " + what);
  return last;
}
