#pragma once
#include "game/objects/DragObject.h"

// One of the keys on the cat's collar, to which it goes back wherever it is let go.
class CollarKey : public DragObject {
 public:
  SETTINGS(DragObject)

 protected:
  bool OnDrop() override;  // (replaces)
};
