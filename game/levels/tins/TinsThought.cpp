#include "game/levels/tins/TinsThought.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/tins/TinTowers.h"
#include "game/levels/tins/WantsRoom.h"

REGISTER_COMPONENT(TinsThought)

bool TinsThought::Holds() const {
  const auto* tins = object().GetInParents<TinTowers>();
  return tins && (tins->IsAnyAskew() || door->IsFree() != tins->AreAllInOrder());
}

void TinsThought::Show() {
  const auto* tins = object().GetInParents<TinTowers>();
  wish->sprite = tins->AreAllInOrder() ? supper : tins->Missed().front()->object().Get<SpriteRenderer>()->sprite;
}
