#include "game/levels/prize_cabinet/MovesInWhereFree.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MovesInWhereFree)

void MovesInWhereFree::Enabled() {
  const auto free = std::ranges::find_if(compartments, [](const CupboardCompartment* compartment) {
    return compartment && compartment->Inside && compartment->ContainedObjects.empty();
  });
  if (free == compartments.end()) return;
  CupboardCompartment& home = **free;
  for (CupboardCompartment* other : compartments)  // whose door may lie across this one
    if (other && other->Open()) other->SetState(CupboardCompartment::DoorState::Closed, true);
  home.SetState(CupboardCompartment::DoorState::Open, true);
  const auto shut = [&home] { home.SetState(CupboardCompartment::DoorState::Closed, true); };
  TheTweens.MoveX(object(), home.Inside->object().Position().x, seconds, {.onComplete = {&home, shut}});
}
