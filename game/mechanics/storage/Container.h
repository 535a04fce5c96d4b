#pragma once
#include "game/objects/DragObject.h"

// A drag object that holds others.
class Container : public DragObject {
 public:
  SETTINGS(DragObject)
};
