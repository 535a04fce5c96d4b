#include "game/levels/prize_cabinet/MovesInWhereFree.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MovesInWhereFree)

void MovesInWhereFree::Enabled() {
  const auto free = std::ranges::find_if(compartments, [](const CupboardCompartment* compartment) {
    return compartment && compartment->Inside && compartment->ContainedObjects.empty();
  });
  if (free == compartments.end()) return;
  const Vec3 place = object().Position();
  object().SetPosition({(*free)->Inside->object().Position().x, place.y, place.z});
}
