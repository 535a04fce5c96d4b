#pragma once
#include "game/objects/DragObject.h"

class Animator;

// A lid that whirls through the air like a frisbee. Let go anywhere but on a box, it flies back to where it first lay.
class TupperwareLidObject : public DragObject {
 public:
  float maxZSpinSpeed = 5;  // degrees a second, at most, that it turns while it whirls
  SETTINGS(DragObject, maxZSpinSpeed)

  void ToggleSpinState(bool spin);  // plays the state "Spin" of its animator, or "Lies"
  void SetSortOrderAndZDepth(int sortIndex) override;

 protected:
  void OnPickup() override;
  bool OnDrop() override;
  void OnLateDrop() override;
  void LateUpdate() override;

 private:
  bool m_isSpinning = true;
  float m_spinZRotateSpeed = 1;
};
