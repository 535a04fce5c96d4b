#include "game/behaviours/motion/WaitsForGift.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(WaitsForGift)

void WaitsForGift::Update() {
  const auto isHere = [this](DragObject* thing) {
    return thing && thing->Placed() && !thing->isBeingHeld && thing->ActiveTarget() == place;
  };
  const long gifts = std::ranges::count_if(things->dragObjects, isHere);
  object().Need<Animator>().SetInteger("Gifts", static_cast<int>(gifts));
}
