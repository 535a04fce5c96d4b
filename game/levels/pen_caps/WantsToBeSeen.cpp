/*
 * Holds while it rests in its target, the level can be played, and some hat covers its face.
 */
#include "game/levels/pen_caps/WantsToBeSeen.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/flow/RunningLevel.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(WantsToBeSeen)

bool WantsToBeSeen::Holds() const {
  const auto* self = object().Get<DragObject>();
  return face && self && self->InsideTarget() && self->IsAtRest() && RunningLevel::IsInteractable() &&
         std::ranges::any_of(hats, [this](const Collider* hat) {
           // A hat inside its own object is skipped.
           return hat && !hat->object().IsIn(object()) && hat->Contains(face->Position().xy());
         });
}
