#pragma once
#include "game/interludes/Interlude.h"

class AnimationTrigger;
class DrawerBossDLC1;

// The boss drawer opens once more, comes to the middle, and grows.
class DLC1FinaleInterlude : public Interlude {
 public:
  Ref<AnimationTrigger> finaleAnimationTrigger;  // its object shows from then on
  float finaleDrawerOpenSpeed = 1;               // seconds
  Vec2 finaleScaleDrawerTo, finaleCenterDrawerPos;
  float finaleScaleDrawerSpeed = 1;  // seconds
  SETTINGS(Interlude, finaleAnimationTrigger, finaleDrawerOpenSpeed, finaleScaleDrawerTo, finaleCenterDrawerPos,
           finaleScaleDrawerSpeed)

  Ref<DrawerBossDLC1> DLCBossLevel;  // around it

  void OnTrigger() override;

 protected:
  void Started() override;

 private:
  void OpenDrawer();
  void EnlargeDrawer();
};
