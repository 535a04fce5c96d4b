#pragma once
#include "engine/core/SceneObject.h"

// Lights the dusk around it, and turns shadows away from it.
class Lamp : public Component {
 public:
  float reach = 4;  // units, times its object's scale
  SETTINGS(Component, reach)

  float Reach() const { return reach * std::abs(object().Scale().x); }
  static const std::vector<Lamp*>& Lit();
  static Vec2 Towards(Vec2 point);  // where the light comes from there: 1 long beside a lamp, 0 far from all

 protected:
  void Enabled() override;
  void Disabled() override;
};
