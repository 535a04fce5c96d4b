#pragma once
#include "game/mechanics/dance/rings/TweenDescription.h"

class SpriteRenderer;

// A round patch that grows over the whole picture and becomes the next ground.
class CircleIntro : public Component {
 public:
  float targetRadius = 1;  // its scale in the end
  TweenDescription circleTween{.time = 1, .type = Ease::InCubic};
  SETTINGS(Component, targetRadius, circleTween)

  void Intro(Color backgroundColor, float entranceDelay);

 private:
  void Arrive(Color ground);
};
