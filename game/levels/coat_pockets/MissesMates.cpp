#include "game/levels/coat_pockets/MissesMates.h"

#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/levels/coat_pockets/SortingItem_DragObject.h"
#include "game/levels/coat_pockets/SortingItems_Draggables.h"

REGISTER_COMPONENT(MissesMates)

static auto Missed(const MissesMates& reason) {
  const auto& finds = reason.object().NeedInParents<SortingItems_Draggables>();
  const auto missed = finds.MissedAmongOthers();
  return reason.wish && !missed.by ? finds.LeftLying() : missed;
}

// Each drop that leaves it so is answered anew.
bool MissesMates::Holds() const { return !Hand().IsBroken() && !Missed(*this).items.empty(); }

void MissesMates::Show() {
  const auto [by, items, company] = Missed(*this);
  if (wish) {
    wish->sprite = items.front()->renderer->sprite;
    object().SetPosition(Vec3(by->object().Position().xy()));
    return;
  }
  for (const auto& group : {items, company})
    for (const SortingItem_DragObject* item : group)
      if (auto* answers = item->object().Get<Answers>()) answers->Answer();
}
