/*
 * Once, at the start, turns off collisions for each pair across the two lists; pairs within one
 * list are left alone.
 */
#include "game/behaviours/bodies/IgnoreColliders.h"

#include "game/helpers/Geometry.h"

REGISTER_COMPONENT(IgnoreColliders)

void IgnoreColliders::Started() {
  for (Collider* a : collidersA)
    for (Collider* b : collidersB) Helpers::IgnoreCollision(a, b, true);
}
