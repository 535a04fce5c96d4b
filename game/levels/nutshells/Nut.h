#pragma once
#include "game/mechanics/falling/BreakableObject.h"

// A nut with another one in it, which leaps out onto the middle of the worktop.
class Nut : public BreakableObject {
 public:
  Asset<Sprite> alarmed;  // how it looks off the ground, if it has a face
  bool leapsOut = false;  // of the nut around it
  SETTINGS(BreakableObject, alarmed, leapsOut)

 protected:
  void Started() override;
  void OnLatePickup() override;
};
