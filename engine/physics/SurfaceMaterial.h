#pragma once
#include "engine/core/Settings.h"

// How a body slides and bounces.
struct SurfaceMaterial {
  float friction = 0.4f;
  float bounce = 0;  // 1 gives back all speed
  RECORD(friction, bounce)
};
