#pragma once
#include "engine/core/Component.h"

// Lets a mask take the shape that its object's sprite renderer would show, also while that is animated.
class SyncMaskSprite : public Component {
 protected:
  void Update() override;
};
