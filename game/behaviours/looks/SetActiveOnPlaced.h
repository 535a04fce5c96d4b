#pragma once
#include "engine/core/Component.h"

class Collider;
class LevelObject;

// Its object is there exactly while a level object is placed.
class SetActiveOnPlaced : public Component {
 public:
  Ref<LevelObject> levelObjToReference;
  Ref<Collider> place;       // only there, or wherever it may lie
  bool untilPlaced = false;  // the other way round: there as long as it isn't
  SETTINGS(Component, levelObjToReference, place, untilPlaced)

 protected:
  void Created() override;
  void Started() override;

 private:
  void PlacedChanged(LevelObject& placed);
};
