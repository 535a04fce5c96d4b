#pragma once
#include "game/objects/DragObject.h"

class Animator;

// A lid that whirls through the air like a frisbee, and on a box. Let go anywhere else, it stays up there.
class TupperwareLidObject : public DragObject {
 public:
  float maxZSpinSpeed = 5;  // degrees a second, at most, that it turns while it whirls
  SETTINGS(DragObject, maxZSpinSpeed)

  void ToggleSpinState(bool spin);  // plays the state "Spin" of its animator, or "Rests"
  void SetSortOrderAndZDepth(int sortIndex) override;

 protected:
  void OnPickup() override;
  bool OnDrop() override;
  void LateUpdate() override;

 private:
  bool m_isSpinning = true;
  float m_spinZRotateSpeed = 1;
};
