#pragma once
#include "engine/physics/Collider.h"

// Two solid colliders that begin or cease to touch, as one of them sees it.
struct Contact {
  Ref<Collider> own, other;
  Vec2 point;             // in the world
  Vec2 relativeVelocity;  // of the other as seen from the own, just before they met; 0 at the end
};
