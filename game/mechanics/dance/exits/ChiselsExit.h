#pragma once
#include "game/mechanics/dance/exits/ExitStrategy.h"
#include "game/mechanics/dance/rings/TweenDescription.h"

// All shoot through the middle, turn about there, and are gone on the other side.
class ChiselsExit : public ExitStrategy {
 public:
  TweenDescription BounceTweenDescription;  // through the middle
  TweenDescription RotationTween;           // then the ring turns
  TweenDescription LastExitTween;           // and they leave
  float prespinPausePoint = 1;              // units behind the middle, where they turn
  float rotationAmount = 360;
  SETTINGS(ExitStrategy, BounceTweenDescription, RotationTween, LastExitTween, prespinPausePoint, rotationAmount)

  void RunExit(RadialObject& ring) override;

 private:
  void Shoot(RadialObject& ring) const;
};
