#pragma once
#include "engine/core/Component.h"

class Animator;
class DragObjectBase;

// Scissors, or a comb. Let go over the customer it does its work, which its animator shows by "Works", and then goes
// back to where it belongs.
class BarbersTool : public Component {
 public:
  Ref<SceneObject> customer;
  Ref<Animator> face;    // of the customer
  std::string feels;     // a trigger of that, where nothing is cut
  bool cutsOff = false;  // a leaf that is to go
  SETTINGS(Component, customer, face, feels, cutsOff)

 protected:
  void Enabled() override;

 private:
  void LetGo(DragObjectBase& tool);
};
