#include "game/levels/tins/WantsRoom.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/levels/tins/TinTowers.h"

REGISTER_COMPONENT(WantsRoom)

std::vector<DraggablesStacked::Pile> WantsRoom::InTheWay() const {
  const auto* tins = object().GetInParents<TinTowers>();
  const auto* room = object().Get<Collider>();
  std::vector<DraggablesStacked::Pile> piles;
  if (tins && room) piles = tins->GetAllObjectsAsStacks();
  std::erase_if(piles, [&](const DraggablesStacked::Pile& pile) {
    const DragObjectBase* base = pile->BaseObject();
    return !base || base->isBeingHeld || !room->Contains(base->object().Position().xy());
  });
  return piles;
}

void WantsRoom::Shove() {
  for (const DraggablesStacked::Pile& pile : InTheWay())
    for (int i = 0; i < pile->Size(); ++i) (*pile)[i]->object().Need<Answers>().Answer();
}

void WantsRoom::Lift() {
  constexpr float asHighAsAHead = 3.7f;
  for (const DraggablesStacked::Pile& pile : InTheWay())
    for (int i = 0; i < pile->Size(); ++i)
      (*pile)[i]->object().Need<Answers>().Stir(Answers::Motion::Heave, asHighAsAHead);
}

void WantsRoom::Update() { object().Need<Animator>().SetBool("Free", InTheWay().empty()); }

bool WantsRoom::Holds() const {
  const auto* tins = object().GetInParents<TinTowers>();
  return tins && !IsFree() && (tins->AreAllInOrder() || Hand().IsLong());
}
