#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Its object is there exactly while a level object is placed.
class SetActiveOnPlaced : public Component {
 public:
  Ref<LevelObject> levelObjToReference;
  SETTINGS(Component, levelObjToReference)

 protected:
  void Created() override;
  void Started() override;

 private:
  void PlacedChanged(LevelObject& placed);
};
