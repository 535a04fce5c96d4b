/*
 * Sets the rotation of an object each frame from its distance to the middle of the ring around it.
 */
#include "game/mechanics/dance/children/RotateOnRadiusChange.h"

#include "engine/core/Log.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(RotateOnRadiusChange)

void RotateOnRadiusChange::Started() {
  m_ring = object().GetInParents<RadialObject>();
  m_startingRot = object().LocalRotation();
  if (!m_ring) LogError(Title() + " stands in no ring");
}

void RotateOnRadiusChange::LateUpdate() {
  if (!m_ring) return;
  const float distance = Length(object().Position().xy() - m_ring->center());
  // Reckoned from the starting angle each time, so nothing adds up. At 45 degrees per unit, a
  // distance of 2 turns it by 90.
  object().SetLocalRotation(m_startingRot + rateOfChange * distance);
}
