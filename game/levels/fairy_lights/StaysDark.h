#pragma once
#include "game/behaviours/motion/Beckons.h"

class FairyLights;

// Who knows why strings of lights that hang there stay dark: of one bulb that is loose, once all of them hang, or,
// else, because nothing leads from the socket to them.
class StaysDark : public Beckons {
 public:
  Ref<FairyLights> lights;
  bool isLoose = false;
  SETTINGS(Beckons, lights, isLoose)

 protected:
  bool IsDue() const override;  // (replaces)
};
