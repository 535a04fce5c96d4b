#pragma once
#include "game/mechanics/dance/exits/ExitStrategy.h"
#include "game/mechanics/dance/rings/TweenDescription.h"

// The ring twirls, draws together or opens, and then another exit takes it away.
class TwistThenExit : public ExitStrategy {
 public:
  TweenDescription twistTweenDescription;  // of both
  float rotationAmount = 360;              // degrees
  float radiusChange = 0;                  // the radius after the twirl
  Ref<ExitStrategy> exitStrategy;
  SETTINGS(ExitStrategy, twistTweenDescription, rotationAmount, radiusChange, exitStrategy)

  void RunExit(RadialObject& ring) override;

 private:
  void Leave(Ref<RadialObject> ring);
};
