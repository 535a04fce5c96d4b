/*
 * Checks on each physics step whether a listed thing rests over this object's collider, and if so
 * sends it off through SlideOutOf and asks the objectors. First come the reasons to leave
 * everything be, then those that spare a single thing.
 */
#include "game/behaviours/bodies/KeepsClear.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/Beckons.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(KeepsClear)

void KeepsClear::PhysicsStep() {
  const auto* area = object().Get<Collider>();
  const auto* own = object().Get<DragObjectBase>();
  const auto* level = object().GetInParents<Level>();
  const auto* entry = object().GetInParents<LevelInterface>();
  if (entry && entry->IsTransitioning()) return;
  if (!area || (own && own->isBeingMoved()) || (level && level->conditionMet)) return;  // an ending lays it as it likes
  for (DragObjectBase* thing : things) {
    if (!thing || thing->isBeingHeld || thing->IsSliding() || thing->IsSnapping()) continue;
    if (sparesPlaced && thing->Placed()) continue;
    // What first lay here may stay until the player has touched it.
    const bool beganThere = !thing->wasInteractedWith && area->Contains(thing->originObjectPos.xy());
    if (beganThere) continue;
    // With equal sorting orders the thing still has to go.
    if (own && thing->renderer->sortingOrder < own->renderer->sortingOrder) continue;  // it lies below
    const Vec2 at = thing->object().Position().xy();
    // With beside at 0 this lets through only a distance of exactly 0.
    if (!area->IsLive() || Length(area->ClosestPoint(at) - at) > beside) continue;
    thing->SlideOutOf(*area);
    Beckons::AskAll(objectors);
  }
}
