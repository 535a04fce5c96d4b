#include "game/behaviours/scenery/PositionRandomizer.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Geometry.h"

REGISTER_COMPONENT(PositionRandomizer)

void PositionRandomizer::Created() {
  m_collider = object().GetInChildren<Collider>(Inactive::Included);
  m_rigidbody = object().Get<Rigidbody>();
  if (m_rigidbody) m_initialConstraints = m_rigidbody->Constraints();
}

Vec2 PositionRandomizer::GetRandomizedPosition() const {
  const bool isCustom = boundsType == BoundsType::Custom && customBounds;
  Bounds bounds = isCustom ? customBounds->WorldBounds() : Helpers::WorldScreenBounds();
  if (m_collider) bounds.extents = bounds.extents - m_collider->WorldBounds().extents;
  return Helpers::RandomPointInBounds(TheRandom, bounds);
}

void PositionRandomizer::RandomizePosition() {
  const Vec2 place = GetRandomizedPosition();
  if (m_rigidbody) {
    m_rigidbody->SetConstraints(m_initialConstraints);
    m_rigidbody->SetPosition(place);
  } else {
    object().SetPosition(place);
  }
  if (doRandomTilt)
    object().SetLocalRotation(randomRotations.empty() ? Extensions::CarelessAngle(TheRandom)
                                                      : Extensions::RandomElement(TheRandom, randomRotations));
}
