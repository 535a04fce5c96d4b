/*
 * Turns off collisions between the object's colliders and those found in the scene, once, at
 * creation.
 */
#include "game/behaviours/bodies/ObjectPhysicsCollisionsFilter.h"

#include "engine/core/World.h"
#include "engine/physics/Collider.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(ObjectPhysicsCollisionsFilter)

void ObjectPhysicsCollisionsFilter::Created() {
  // Inactive ones count too, since the search isn't repeated when they wake.
  for (Collider* other : World::Get().FindAll<Collider>(Inactive::Included)) {
    if (Helpers::Contains(ExclusiveCollisions, other)) continue;
    for (Collider* own : PhysicsColliders)
      if (own != other) Helpers::IgnoreCollision(own, other, true);
  }
}
