#pragma once
#include "game/mechanics/dance/rings/TweenDescription.h"

// A thing to be carried that comes in with its dance, on the beat, as the rings do. The hand can have it once it is
// there. It has an RDPObjectAnimManager beside it.
class IndividualObjectEntrance : public Component {
 public:
  Vec2 targetLoc;  // where it comes to, in the world
  float targetZRot = 0;
  float delay = 0;  // seconds after the others
  float revealTime = 1;
  SETTINGS(Component, targetLoc, targetZRot, delay, revealTime)

 protected:
  void Created() override;
  void Started() override;
  void Update() override;

 private:
  void SetTakeable(bool isTakeable);
};
