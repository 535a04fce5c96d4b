#include "game/levels/tins/WantsRoom.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/levels/tins/TinTowers.h"

REGISTER_COMPONENT(WantsRoom)

bool WantsRoom::IsFree() const {
  const auto* tins = object().GetInParents<TinTowers>();
  const auto* room = object().Get<Collider>();
  return !tins || !room ||
         std::ranges::none_of(tins->GetAllObjectsAsStacks(), [&](const DraggablesStacked::Pile& pile) {
           const DragObjectBase* base = pile->BaseObject();
           return base && !base->isBeingHeld && room->Contains(base->object().Position().xy());
         });
}

void WantsRoom::Update() {
  object().Get<Animator>()->SetBool("Free", IsFree());
  Beckons::Update();
}

bool WantsRoom::IsDue() const {
  const auto* tins = object().GetInParents<TinTowers>();
  return tins && !tins->IsSolved && !IsFree() && tins->AreAllInOrder();
}
