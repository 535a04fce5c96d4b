#pragma once
#include "engine/core/Settings.h"

// What a drag object's movement is held to while it is carried: X moves along x only, Fixed not at all.
ENUM(DragAxis, None, X, Y, Fixed)
