/*
 * Holds the angle between this object and a ring as it was at the start, by setting it anew each
 * frame.
 */
#include "game/mechanics/dance/children/LockRotationWithAnotherRadialObject.h"

#include "engine/core/Log.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(LockRotationWithAnotherRadialObject)

void LockRotationWithAnotherRadialObject::Started() {
  // If it stands at 30 and the ring at 10, it keeps 20 ahead.
  if (ObjectToLockWith) m_difference = object().Rotation() - ObjectToLockWith->object().Rotation();
  else LogError("Cannot find object to lock " + object().name + "'s rotation to.");
}

void LockRotationWithAnotherRadialObject::LateUpdate() {
  if (ObjectToLockWith) object().SetRotation(ObjectToLockWith->object().Rotation() + m_difference);
}
