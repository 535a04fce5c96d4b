#pragma once
#include "engine/core/Component.h"

// Keeps the main camera at a fixed number of pixels for each unit of the world, whatever the size of the screen.
class PixelPerfect : public Component {
 public:
  float floatable = 100;  // pixels
  SETTINGS(Component, floatable)

 protected:
  void Update() override;
};
