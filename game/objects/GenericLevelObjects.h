#pragma once
#include "game/objects/ObjectController.h"

// The simplest puzzle: solved when all its objects are placed.
class GenericLevelObjects : public ObjectController {
 public:
  SharedList<Ref<LevelObject>> levelObjects;
  SETTINGS(ObjectController, levelObjects)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Check(LevelObject&);
};
