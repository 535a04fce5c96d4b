#include "game/levels/last_star/WaitsForStar.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/helpers/Lists.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(WaitsForStar)

void WaitsForStar::Update() {
  const bool hasOne = std::ranges::any_of(stars->dragObjects, [this](DragObject* star) {
    return star->Placed() && !star->isBeingHeld && star->ActiveTarget() == place;
  });
  if (std::exchange(m_hasOne, hasOne) != hasOne) object().Get<Animator>()->SetTrigger(hasOne ? "Given" : "Taken");
}
