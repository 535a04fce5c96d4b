#pragma once
#include "engine/core/Component.h"

class Collider;
class Draggables;

// Somebody who would like to be given something. The animator on the same object is told how many "Gifts" lie in their
// place.
class WaitsForGift : public Component {
 public:
  Ref<Draggables> things;
  Ref<Collider> place;
  SETTINGS(Component, things, place)

 protected:
  void Update() override;
};
