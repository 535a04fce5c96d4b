#pragma once
#include "engine/core/Component.h"

// Lets the player look closer. The play area is what the camera shows unzoomed.
class ZoomManager : public Component {
 public:
  static constexpr int startOrder = -10;
};
