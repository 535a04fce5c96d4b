#include "game/behaviours/bodies/KeepsClear.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/behaviours/looks/Answers.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(KeepsClear)

void KeepsClear::PhysicsStep() {
  const auto* area = object().Get<Collider>();
  if (!area) return;
  for (DragObjectBase* thing : things) {
    if (!thing || thing->isBeingHeld || thing->IsSliding() || thing->IsSnapping()) continue;
    if (sparesPlaced && thing->Placed()) continue;
    if (!area->Contains(thing->object().Position().xy())) continue;
    thing->SlideOutOf(*area);
    for (Answers* objector : objectors)
      if (objector) objector->Answer();
  }
}
