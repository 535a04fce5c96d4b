#include "game/levels/pen_caps/WantsToBeWorn.h"

#include <algorithm>

#include "game/mechanics/storage/ContainableObject.h"

REGISTER_COMPONENT(WantsToBeWorn)

bool WantsToBeWorn::IsDue() const {
  const auto* cap = object().Get<ContainableObject>();
  return !cap->InContainer() && !cap->isBeingMoved() && std::ranges::all_of(heads, [](const DragObject* head) {
    return head->InsideTarget() && !head->isBeingMoved();
  });
}
