#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Keeps the parts of one thing at the same depth, so that all come forward when one is picked up.
class MultiComponentObjectDepthManager : public Component {
 public:
  std::vector<Ref<LevelObject>> components;
  SETTINGS(Component, components)

  float targetPos = 0;  // world z of them all

 protected:
  void Enabled() override;
  void PhysicsStep() override;

 private:
  void PickedUp(LevelObject& picked);
};
