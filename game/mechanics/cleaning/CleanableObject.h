#pragma once
#include "game/objects/LevelObject.h"

class CleanableSurface;

// A surface as a thing of the puzzle. Each time that what wipes it is let go, both are placed or not, by whether the
// surface is clean.
class CleanableObject : public LevelObject {
 public:
  Ref<CleanableSurface> cleanableSurface;  // its own when left empty
  SETTINGS(LevelObject, cleanableSurface)

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void CheckSurfaceState(GameEventData& data);
};
