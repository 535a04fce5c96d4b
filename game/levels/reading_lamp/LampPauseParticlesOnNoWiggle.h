#pragma once
#include "engine/core/Component.h"

class Animator;

// What flutters about a lamp keeps still for players who don't want pictures to wobble.
class LampPauseParticlesOnNoWiggle : public Component {
 public:
  Ref<Animator> particleAnimator;
  SETTINGS(Component, particleAnimator)

 protected:
  void Update() override;
};
