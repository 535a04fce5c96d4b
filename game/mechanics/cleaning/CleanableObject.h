#pragma once
#include "game/objects/LevelObject.h"

class CleanableSurface;

// A surface as a thing of the puzzle. Each time that what wipes it is let go, it is placed if it is clean, and so is
// that thing once nothing is left for it to wipe.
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
