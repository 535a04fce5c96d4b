#include "game/behaviours/bodies/ApplyHorizontalForceOnSurfaceCollision.h"

#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Rigidbody.h"
#include "game/helpers/Maths.h"

REGISTER_COMPONENT(ApplyHorizontalForceOnSurfaceCollision)

void ApplyHorizontalForceOnSurfaceCollision::ContactBegin(const Contact& contact) {
  auto* body = object().Get<Rigidbody>();
  if (!body || !contact.other || contact.other->object().Layer() != LayerName("Surface")) return;
  const auto* collider = object().Get<Collider>();
  float top = collider ? collider->WorldBounds().Max().y : object().Position().y;
  body->AddForceAt({forceAmount * Helpers::PosOrNeg(TheRandom), 0}, {0, top});
}
