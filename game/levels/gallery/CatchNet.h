#pragma once
#include "engine/core/Component.h"

class Frame_Rotateables;

// Below all paintings: whatever falls out of one begins anew.
class CatchNet : public Component {
 public:
  Ref<Frame_Rotateables> Controller;
  SETTINGS(Component, Controller)

 protected:
  void TriggerBegin(Collider& other) override;
};
