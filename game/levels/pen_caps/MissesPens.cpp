/*
 * Holds while at least one pen lies at rest outside its target; one still moving doesn't count.
 */
#include "game/levels/pen_caps/MissesPens.h"

#include <algorithm>

#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MissesPens)

bool MissesPens::Holds() const {
  const auto isMissing = [](const DragObject* pen) { return !pen->InsideTarget() && pen->IsAtRest(); };
  return std::ranges::any_of(pens, isMissing);
}
