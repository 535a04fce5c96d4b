#pragma once
#include "game/objects/DragObject.h"

// Pushed along, it shows one piece of the room behind the player after the other. Far enough to the right it is placed.
class Mirror : public DragObject {
 public:
  float PlacedWhenXGreater = 3;  // in the world
  SETTINGS(DragObject, PlacedWhenXGreater)

 protected:
  void Update() override;
};
