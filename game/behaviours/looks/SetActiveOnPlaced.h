#pragma once
#include "engine/core/Component.h"

class Collider;
class LevelObject;

// Its object is there exactly while a level object is placed.
class SetActiveOnPlaced : public Component {
 public:
  Ref<LevelObject> levelObjToReference;
  Ref<Collider> place;  // only there, or wherever it may lie
  SETTINGS(Component, levelObjToReference, place)

 protected:
  void Created() override;
  void Started() override;

 private:
  void PlacedChanged(LevelObject& placed);
};
