#pragma once
#include "engine/core/SceneObject.h"
#include "engine/render/DrawOrder.h"

// What has the greater number covers the other one. 0: it isn't seen.
inline std::size_t DrawnAt(const SceneObject& object) {
  DrawOrder& seen = DrawOrder::Get();
  seen.Rebuild();
  const auto* picture = object.Get<Drawable>();
  std::size_t i = seen.Size();
  while (i > 0 && seen[i - 1].drawable != picture) --i;
  return i;
}
