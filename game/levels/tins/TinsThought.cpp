#include "game/levels/tins/TinsThought.h"

#include "engine/core/SceneObject.h"
#include "game/levels/tins/TinTowers.h"
#include "game/levels/tins/WantsRoom.h"

REGISTER_COMPONENT(TinsThought)

bool TinsThought::Holds() const {
  const auto* tins = object().GetInParents<TinTowers>();
  return tins && tins->AreAllInOrder() && !door->IsFree();
}
