/*
 * Decides when a cap should beckon, and whether it hops because it is free or sways because it is
 * worn.
 */
#include "game/levels/pen_caps/WantsToBeWorn.h"

#include <algorithm>

#include "game/levels/pen_caps/WantsToBeSeen.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/Container.h"

REGISTER_COMPONENT(WantsToBeWorn)

bool WantsToBeWorn::IsDue() const {
  const auto* cap = object().Get<ContainableObject>();
  const bool isWorn = cap->InContainer();
  if (cap->Placed() || cap->isBeingHeld || (!isWorn && cap->isBeingMoved())) return false;
  return std::ranges::all_of(heads, [isWorn](const DragObject* head) {
    if (!head->InsideTarget() || !head->IsAtRest()) return false;
    // For a free cap the heads need only be in place and at rest; for a worn one each must also be
    // a full Container, and none may still want to be seen.
    return !isWorn || (dynamic_cast<const Container&>(*head).IsFull() && !head->object().Need<WantsToBeSeen>().Holds());
  });
}

void WantsToBeWorn::Beckon() {
  const bool isWorn = object().Need<ContainableObject>().InContainer();
  motion = isWorn ? Motion::Sway : Motion::Hop;
  strength = isWorn ? 3.5f : 1;
  Answer();
}
