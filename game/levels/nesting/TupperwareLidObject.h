#pragma once
#include "game/objects/DragObject.h"

class Animator;

// A lid that whirls through the air like a frisbee. Let go anywhere but on a box, it stays up there.
class TupperwareLidObject : public DragObject {
 public:
  float maxZSpinSpeed = 5;  // degrees a second, at most, that it turns while it whirls
  SETTINGS(DragObject, maxZSpinSpeed)

  void ToggleSpinState(
      bool spin);  // plays the state "Spin" of its picture's animator, or shows the picture it had first

 protected:
  void Started() override;
  void OnPickup() override;
  bool OnDrop() override;
  void LateUpdate() override;

 private:
  Ref<Animator> m_lidAnim;
  bool m_isSpinning = true;
  float m_spinZRotateSpeed = 1;
};
