#include "game/levels/tins/TinsThought.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/tins/TinTowers.h"
#include "game/levels/tins/WantsRoom.h"

REGISTER_COMPONENT(TinsThought)

bool TinsThought::IsDue() const {
  const auto* tins = object().GetInParents<TinTowers>();
  constexpr float kPatience = 4;  // seconds
  const bool doesntGoOn = SecondsRested() > kPatience && door && door->IsFree() && tins && !tins->AreAllInOrder();
  return tins && Beckons::IsDue() && (tins->IsAnyAskew() || doesntGoOn);
}

void TinsThought::Beckon() {
  const std::vector<LevelObject*> missed = object().GetInParents<TinTowers>()->Missed();
  for (std::size_t i = 0; i < wish.size(); ++i) wish[i]->sprite = missed[i]->object().Get<SpriteRenderer>()->sprite;
  Beckons::Beckon();
}
