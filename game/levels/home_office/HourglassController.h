#pragma once
#include "game/objects/ObjectController.h"

class Hourglass;
class LevelObject;

// Tells the level whenever all its hourglasses have been turned over in time. The level doesn't count on it: that lasts
// only for a moment, so all else has to be solved before.
class HourglassController : public ObjectController {
 public:
  std::vector<Ref<Hourglass>> Hourglasses;
  SETTINGS(ObjectController, Hourglasses)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void TurnedOver(LevelObject& hourglass);
};
