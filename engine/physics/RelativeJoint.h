#pragma once
#include "engine/core/Component.h"

class Rigidbody;
struct SolidJoint;

// Drags the body of its object along with another one, as strongly as it may. Each step reads the settings.
class RelativeJoint : public Component {
 public:
  Ref<Rigidbody> connectedBody;  // empty: it stays at its place in the scene
  float maxForce = 10000;
  float maxTorque = 10000;
  // How much of the lost distance and angle it wins back in a step, from 0 to 1. At 0 only the speeds are matched.
  float correctionScale = 0.3f;
  float angularOffset = 0;  // degrees, on top of the angle between the two when the joint begins to work

  SETTINGS(Component, connectedBody, maxForce, maxTorque, correctionScale, angularOffset)

 protected:
  void Enabled() override;
  void Disabled() override;

 private:
  friend class Solver;
  SolidJoint* m_solid = nullptr;
};
