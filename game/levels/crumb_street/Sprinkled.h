#pragma once
#include "engine/core/Component.h"

class RemovableObject;
class StreetLevel;

// A crumb that lies on a house or on the bread below, and falls as soon as neither is there. Once all neighbours have
// what they need, what still lies about is shaken off.
class Sprinkled : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Update() override;

 private:
  bool LiesOnSomething() const;
  void FallBy(float way);

  float m_speed = 0, m_shaken = 0;  // units a second, and seconds
};
