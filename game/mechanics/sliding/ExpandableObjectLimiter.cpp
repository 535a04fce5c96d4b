#include "game/mechanics/sliding/ExpandableObjectLimiter.h"

#include "game/mechanics/sliding/Expandable.h"

REGISTER_COMPONENT(ExpandableObjectLimiter)

void ExpandableObjectLimiter::PhysicsStep() {
  if (!objectToLimit) return;
  auto& restrictions = objectToLimit->restrictions;
  const std::string attribute = "restrictionActive";
  auto own = std::find_if(restrictions.begin(), restrictions.end(), [&](const auto& restriction) {
    return restriction.restrictingObject == this && restriction.restrictingAttribute == attribute;
  });
  if (own == restrictions.end()) own = restrictions.insert(own, {this, attribute, 1});
  const float place = objectToLimit->ExtensionAt(object().Position().xy());
  if (direction == LimitDirection::COMPRESSION) own->minRestriction = place;
  else own->maxRestriction = place;
}
