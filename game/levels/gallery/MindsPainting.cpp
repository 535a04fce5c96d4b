#include "game/levels/gallery/MindsPainting.h"

#include <algorithm>

#include "game/levels/gallery/Frame_RotateObject.h"

REGISTER_COMPONENT(MindsPainting)

bool MindsPainting::Holds() const {
  const auto hangsRight = [](const Frame_RotateObject* painting) { return painting->HangsRight(); };
  return !std::ranges::all_of(paintings, hangsRight);
}
