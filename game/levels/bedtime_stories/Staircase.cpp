#include "game/levels/bedtime_stories/Staircase.h"

#include <algorithm>

REGISTER_COMPONENT(Staircase)

bool Staircase::ObjectsOrderMatch(Objects objects, bool) const {
  auto step = [this](const SceneObject* book) { return book ? ObjectForwardOrderIndex(*book) / 2 : -1; };
  return std::ranges::is_sorted(objects, {}, step);
}
