#include "game/levels/prize_cabinet/WantsToBeShut.h"

#include "engine/core/SceneObject.h"
#include "game/levels/prize_cabinet/CupboardCompartmentNested.h"
#include "game/mechanics/arrangements/Distributables.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(WantsToBeShut)

bool WantsToBeShut::IsDue() const {
  const auto* door = object().Get<CupboardCompartmentNested>();
  const auto* puzzle = object().GetInParents<Distributables>();
  return puzzle && puzzle->IsSolved && door->Open() && !door->IsTransitioning() && !door->Door()->isBeingHeld;
}

void WantsToBeShut::Beckon() { object().Get<CupboardCompartmentNested>()->Rattle(); }
