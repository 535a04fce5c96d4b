#pragma once
#include "engine/core/Component.h"

class RadialObject;

// Turns along with a ring that it doesn't stand in.
class LockRotationWithAnotherRadialObject : public Component {
 public:
  Ref<RadialObject> ObjectToLockWith;
  SETTINGS(Component, ObjectToLockWith)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  float m_difference = 0;
};
