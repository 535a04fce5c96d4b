#pragma once
#include "game/interludes/Interlude.h"

// What is seen before the tower begins: its scenery appears, and a part of the sky drifts up.
class TupperwareTower_Intro : public Interlude {
 public:
  Ref<SceneObject> introSky;  // what drifts; may be empty
  float skyPanSpeed = 0;      // units per second
  SETTINGS(Interlude, introSky, skyPanSpeed)

  void OnTrigger() override;

 protected:
  void Update() override;  // (replaces)
};
