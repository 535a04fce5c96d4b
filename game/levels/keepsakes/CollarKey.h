#pragma once
#include "game/mechanics/switches/SwitchedObject.h"

// A key that the cat has on its collar, until it is wanted: then it slides into the lock. Touched there, it turns.
class CollarKey : public SwitchedObject {
 public:
  std::vector<Ref<SceneObject>> replaces;  // its picture on the collar, and the key that is still in the lock
  SETTINGS(SwitchedObject, replaces)

  void Turn();

 protected:
  void Enabled() override;
  void OnClicked() override { Turn(); }
};
