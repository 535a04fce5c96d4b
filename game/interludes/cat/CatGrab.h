#pragma once
#include "game/interludes/cat/CatEvent.h"

class PhysicsSurfaceTopdown;

// The cat's paw reaches into the level and pulls something out of it.
class CatGrab : public CatEvent {
 public:
  Ref<PhysicsSurfaceTopdown> grabSurface;  // that it presses down; may be empty
  SETTINGS(CatEvent, grabSurface)
};
