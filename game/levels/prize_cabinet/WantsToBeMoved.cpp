#include "game/levels/prize_cabinet/WantsToBeMoved.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/levels/prize_cabinet/CupboardCompartmentNested.h"
#include "game/levels/prize_cabinet/Polishes.h"
#include "game/mechanics/arrangements/Distributables.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(WantsToBeMoved)

bool WantsToBeMoved::Holds() const {
  const auto* door = object().Get<CupboardCompartmentNested>();
  const auto* puzzle = object().GetInParents<Distributables>();
  if (!puzzle || door->IsTransitioning() || door->Door()->isBeingHeld || cloth->IsHeld()) return false;
  if (door->Open()) return puzzle->IsSolved;
  const auto isOpen = [](const CupboardCompartment* compartment) { return compartment->Open(); };
  if (std::ranges::any_of(door->Siblings, isOpen)) return false;
  if (puzzle->IsSolved && cloth->IsMissed(*door)) return true;
  return std::ranges::none_of(puzzle->dragObjects, [door](const DragObject* prize) {
    const auto holds = [prize](const CupboardCompartment* compartment) { return compartment->ContainsObject(*prize); };
    return prize->isBeingHeld || holds(door) || std::ranges::any_of(door->Siblings, holds);
  });
}

void WantsToBeMoved::Show() {
  auto* door = object().Get<CupboardCompartmentNested>();
  if (cloth->IsMissed(*door)) {
    if (door->Closed()) door->SetState(CupboardCompartment::DoorState::Open, true);
    return cloth->StirFor(*door);
  }
  door->Open() ? door->SetState(CupboardCompartment::DoorState::Closed, true) : door->Rattle();
}
