#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class BreakableObject;

// A star that hangs fast until it may break: the hand can tug at it, and loses it a little way off.
class DropLockedStarOnDistance : public Component {
 public:
  Ref<BreakableObject> star;
  float allowableArea = 0;  // units from where it hangs
  SETTINGS(Component, star, allowableArea)

 protected:
  void Created() override;
  void PhysicsStep() override;

 private:
  Vec2 m_starLockedArea;
};
