#include "game/levels/candles/TallerOnWall.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(TallerOnWall)

// As seen by the second.
int TallerOnWall::Behind(const SceneObject& one, const SceneObject& two) const {
  const float there = one.Position().x, way = there - two.Position().x;
  return static_cast<int>(std::ranges::count_if(
      flames, [&](const SceneObject* flame) { return flame && (flame->Position().x - there) * way > 0; }));
}

void TallerOnWall::Update() {
  auto* animator = object().Get<Animator>();
  if (!animator || !self || !other) return;
  const int own = Behind(*self, *other), others = Behind(*other, *self);
  animator->SetInteger("Taller", own > others ? own : 0);
  animator->SetInteger("Smaller", own > others ? 0 : others);
}
