#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Its object is there exactly while a level object is placed.
class SetActiveOnPlaced : public Component {
 public:
  Ref<LevelObject> levelObjToReference;
  std::vector<Ref<LevelObject>> others;  // that must be placed, too
  SETTINGS(Component, levelObjToReference, others)

 protected:
  void Created() override;
  void Started() override;

 private:
  void PlacedChanged(LevelObject&);
};
