#pragma once
#include "game/objects/ObjectController.h"

class Hourglass;
class LevelObject;

// Tells the level whenever all its hourglasses were turned over in time. The level doesn't count on it: whoever wants
// to know asks them.
class HourglassController : public ObjectController {
 public:
  std::vector<Ref<Hourglass>> Hourglasses;
  SETTINGS(ObjectController, Hourglasses)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Turned(LevelObject&);
};
