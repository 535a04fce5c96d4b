#include "game/levels/tins/TinsThought.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/tins/TinTowers.h"
#include "game/levels/tins/WantsRoom.h"

REGISTER_COMPONENT(TinsThought)

bool TinsThought::Holds() const {
  const auto* tins = object().GetInParents<TinTowers>();
  constexpr float kPatience = 4;  // seconds
  const bool doesntGoOn = Hand().Seconds() > kPatience && door && door->IsFree() && tins && !tins->AreAllInOrder();
  return tins && (tins->IsAnyAskew() || doesntGoOn);
}

void TinsThought::Show() {
  const std::vector<LevelObject*> missed = object().GetInParents<TinTowers>()->Missed();
  for (std::size_t i = 0; i < wish.size(); ++i) wish[i]->sprite = missed[i]->object().Get<SpriteRenderer>()->sprite;
}
