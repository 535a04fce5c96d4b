#pragma once
#include "engine/core/Component.h"

class RadialObject;

// Beside a RadialChild: the farther it is from the middle of its ring, the more it turns.
class RotateOnRadiusChange : public Component {
 public:
  static constexpr int startOrder = 1;  // its ring has laid it out

  float rateOfChange = 45;  // degrees per unit
  SETTINGS(Component, rateOfChange)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  Ref<RadialObject> m_ring;
  float m_startingRot = 0;
};
