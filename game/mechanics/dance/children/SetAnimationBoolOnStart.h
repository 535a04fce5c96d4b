#pragma once
#include "engine/core/Component.h"

// Beside a RadialChild: its animation begins as it is, placed or not.
class SetAnimationBoolOnStart : public Component {
 public:
  std::string IsPlacedKey = "IsPlaced";
  SETTINGS(Component, IsPlacedKey)

 protected:
  void Started() override;
};
