#pragma once
#include "game/objects/LevelObject.h"

// A window that nobody has asked for. It shuts for good when it is touched, and is placed then.
class ComputerError : public LevelObject {
 public:
  float DismissTime = 1;  // seconds
  SETTINGS(LevelObject, DismissTime)

 protected:
  void Enabled() override;

 private:
  void Clicked();
  void Fade(float shut, float);
  void Dismissed();
};
