#pragma once
#include "game/answers/Reason.h"

class FairyLights;

// Who knows why strings of lights that hang there stay dark: of one bulb that is loose, once all of them hang, or,
// else, because nothing leads from the socket to them.
class StaysDark : public Reason {
 public:
  Ref<FairyLights> lights;
  bool isLoose = false;
  SETTINGS(Reason, lights, isLoose)

  bool Holds() const override;
};
