#include "game/levels/candles/FearsShadow.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(FearsShadow)

void FearsShadow::Update() {
  auto* animator = object().Get<Animator>();
  if (!animator || !other) return;
  const float there = other->Position().x, way = there - object().Position().x;
  const auto behind = std::count_if(flames.begin(), flames.end(), [&](const SceneObject* flame) {
    return flame && (flame->Position().x - there) * way > 0;
  });
  animator->SetInteger("Fear", static_cast<int>(behind));
}
