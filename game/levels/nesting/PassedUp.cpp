#include "game/levels/nesting/PassedUp.h"

#include "engine/core/SceneObject.h"
#include "game/levels/nesting/TupperwareLids.h"

REGISTER_COMPONENT(PassedUp)

bool PassedUp::IsDue() const {
  const auto* lids = object().GetInParents<TupperwareLids>();
  return lids && lids->HasLidOnPile() && !HandMoves() && Beckons::IsDue();
}
