#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class DragObjectBase;

// A paw that wants nothing of what it is given: what is let go over its object's collider is felt, and pushed back.
class GivesBack : public Component {
 public:
  std::vector<Ref<DragObjectBase>> things;
  std::string trigger = "Feels";  // of its animator
  float after = 1;                // seconds, until it pushes
  SETTINGS(Component, things, trigger, after)

 protected:
  void PhysicsStep() override;

 private:
  bool IsGiven(const DragObjectBase& thing) const;

  TweenId m_feels = 0;
};
