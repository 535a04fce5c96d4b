#include "game/levels/prize_cabinet/CupboardCompartmentNested.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/helpers/Sorting.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(CupboardCompartmentNested)

void CupboardCompartmentNested::Init(::Cupboard& cupboard) {
  doorSorter = object().Get<SortingGroup>();  // the door may begin open, across another one
  CupboardCompartment::Init(cupboard);
}

int CupboardCompartmentNested::DoorSortOrder() const { return DoorRenderer() ? DoorRenderer()->sortingOrder : 0; }

bool CupboardCompartmentNested::StateIsUnobstructed(DoorState requestedState) {
  if (!CupboardCompartment::StateIsUnobstructed(requestedState)) return false;
  const auto inItsWay = std::ranges::find_if(Siblings, [](const CupboardCompartmentNested* sibling) {
    return sibling && sibling->CurrentState == DoorState::Open;
  });
  if (inItsWay == Siblings.end()) return true;
  for (CupboardCompartment* door :
       {static_cast<CupboardCompartment*>(this), static_cast<CupboardCompartment*>(*inItsWay)})
    TheTweens.TurnBy(door->object(), 3.5f, 0.6f, {.ease = Ease::Punch});
  if (objectSFX) objectSFX->Collide();
  return false;
}

void CupboardCompartmentNested::SetScrubPosition(float value) {
  CupboardCompartment::SetScrubPosition(value);
  if (!doorSorter || !Door() || !Door()->collider) return;
  int order = doorSorter->sortingOrder;
  for (Collider* other : Physics::Get().Overlapping(*Door()->collider))
    if (const auto* group = other->object().GetInParents<SortingGroup>(); group && group != doorSorter)
      order = std::max(order, group->sortingOrder + 1);
  Helpers::SetGroupSortOrder(*doorSorter, order, doorSorter->sortingLayer);
}
