#pragma once
#include "engine/core/Component.h"
#include "game/flow/LevelList.h"

// On a button that lies over the level: it pales, and can't be pressed, while something is carried across it.
class DeactivateSelectableOnOverlap : public Component {
 public:
  float inactiveAlpha = 0.5f;
  LevelList levelsThatAllowOverlap;  // where things have to be carried there
  SETTINGS(Component, inactiveAlpha, levelsThatAllowOverlap)

 protected:
  void Update() override;
  void Disabled() override { SetFree(true); }

 private:
  void SetFree(bool isFree);
};
