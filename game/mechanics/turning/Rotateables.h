#pragma once
#include "game/objects/ObjectController.h"

class LevelObject;

// Things that are turned in their places: solved when each of them has been left at its right angle.
class Rotateables : public ObjectController {
 public:
  SharedList<Ref<LevelObject>> rotateObjects;
  SETTINGS(ObjectController, rotateObjects)

 protected:
  void Started() override;
  void Enabled() override;
  virtual void UpdateSolvedCondition(LevelObject& dropped);  // (extend)
};
