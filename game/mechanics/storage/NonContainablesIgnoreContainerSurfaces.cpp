/*
 * Once, on creation, sorts all colliders below this object into container surfaces and things that
 * aren't containable, then switches off collisions for each pair. Colliders added later aren't
 * covered.
 */
#include "game/mechanics/storage/NonContainablesIgnoreContainerSurfaces.h"

#include "engine/physics/Physics.h"
#include "game/mechanics/storage/ContainableObject.h"

REGISTER_COMPONENT(NonContainablesIgnoreContainerSurfaces)

void NonContainablesIgnoreContainerSurfaces::Created() {
  std::vector<Collider*> others, containerSurfaces;
  for (Collider* collider : object().AllInChildren<Collider>(Inactive::Included)) {
    const SceneObject& part = collider->object();
    if (part.Layer() != LayerName("Surface")) {
      // Surfaces outside a container land in neither list and go on colliding with everything.
      if (!part.GetInParents<ContainableObject>(Inactive::Included)) others.push_back(collider);
    } else if (part.GetInParents<Container>(Inactive::Included)) {
      containerSurfaces.push_back(collider);
    }
  }
  for (Collider* other : others)
    for (Collider* surface : containerSurfaces) Physics::Get().IgnoreCollision(*other, *surface);
}
