#include "game/behaviours/motion/TakenPlace.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(TakenPlace)

void TakenPlace::Update() {
  const bool isTaken = std::ranges::any_of(*puzzle->dragObjects, [this](DragObject* thing) {
    return thing && thing->snapped && !thing->isBeingHeld && !thing->IsSnapping() && thing->ActiveTarget() == place;
  });
  animator->SetBool("Taken", isTaken);
}
