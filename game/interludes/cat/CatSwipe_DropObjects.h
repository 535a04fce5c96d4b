#pragma once
#include "game/interludes/cat/CatSwipe.h"

// A sweep after which some things fall out of the picture, one after the other, and others wobble.
class CatSwipe_DropObjects : public CatSwipe {
 public:
  std::vector<Ref<SceneObject>> dropObjects;
  float dropStartDelay = 1;  // seconds
  float dropTime = 1;
  float dropDistance = 10;
  float dropStagger = 1;        // seconds between one and the next
  bool doShakeObjects = false;  // each Shake in the level
  float shakeStartDelay = 1;
  float shakeSpeed = 1;
  float shakeIntensity = 1;

  SETTINGS(CatSwipe, dropObjects, dropStartDelay, dropTime, dropDistance, dropStagger, doShakeObjects, shakeStartDelay,
           shakeSpeed, shakeIntensity)

  bool dropStarted = false;

 protected:
  void Update() override;

 private:
  void DropObjects();
  void ShakeObjects();
};
