#pragma once
#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/core/Routine.h"

// Rocks to and fro while something loads, or stands the straighter the more has come.
class LoadingIcon : public Component {
 public:
  Ref<SceneObject> loadingIcon;  // what rocks
  bool showLoadProgress = false;
  float ajarAngle = 0;                       // degrees
  float ajarSpeed = 1, straightenSpeed = 1;  // seconds
  Ease ajarEase = Ease::OutBack, straightenEase = Ease::InOutCirc;
  float delay = 1;  // seconds that it rests on either side
  SETTINGS(Component, loadingIcon, showLoadProgress, ajarAngle, ajarSpeed, straightenSpeed, ajarEase, straightenEase,
           delay)
  OPERATIONS(Component, StartLoadingAnim, StopLoadingAnim, AdjustIconTilt)

  void StartLoadingAnim();
  void StopLoadingAnim();
  void AdjustIconTilt(float progress);  // 0 to 1

 protected:
  void Enabled() override;
  void Disabled() override { StopLoadingAnim(); }

 private:
  Routine Rock();

  Routine m_rocking;
};
