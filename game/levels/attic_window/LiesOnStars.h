#pragma once
#include "game/objects/LevelObject.h"

class TelescopeLevel;

// Whoever lies on a star of the sky: until they are pressed, and move, nothing of it is seen but its double in the sea.
class LiesOnStars : public LevelObject {
 public:
  Ref<TelescopeLevel> level;
  SETTINGS(LevelObject, level)

 protected:
  void LateUpdate() override;
};
