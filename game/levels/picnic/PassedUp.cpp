#include "game/levels/picnic/PassedUp.h"

#include "engine/core/SceneObject.h"
#include "game/levels/picnic/TupperwareLids.h"

REGISTER_COMPONENT(PassedUp)

bool PassedUp::Holds() const {
  const auto* lids = object().GetInParents<TupperwareLids>();
  return lids && lids->HasLidOnPile();
}
