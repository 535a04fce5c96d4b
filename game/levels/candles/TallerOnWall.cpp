#include "game/levels/candles/TallerOnWall.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"

REGISTER_COMPONENT(TallerOnWall)

int TallerOnWall::CandlesIn(const Collider& place) const {
  const auto isThere = [&](const SceneObject* candle) { return place.Contains(candle->Position().xy()); };
  return static_cast<int>(std::ranges::count_if(candles, isThere));
}

void TallerOnWall::Update() {
  auto* animator = object().Get<Animator>();
  const int mine = CandlesIn(*own), theirs = CandlesIn(*others);
  animator->SetInteger("Taller", mine > theirs ? mine : 0);
  animator->SetInteger("Smaller", mine > theirs ? 0 : theirs);
  animator->SetInteger("Own", mine);
  const auto burns = [](const SceneObject* candle) { return candle->Child("Flame")->IsActive(); };
  animator->SetBool("Dark", std::ranges::none_of(candles, burns));
}
