#pragma once
#include "engine/core/Component.h"

// Makes a canvas in the world as high as the main camera is far away, and 16:9.
class ResizeCanvasToWorldspace : public Component {
 protected:
  void Created() override;
};
