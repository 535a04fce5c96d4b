#pragma once
#include "game/behaviours/motion/AnimationStarter.h"

class LevelObject;

// Whatever is moved stirs some of the animated things around it: leaves, dust, a curtain. It also listens while it is
// switched off.
class TriggerAnimOnObjectMoving : public Component {
 public:
  int animateProbability = 3;                // of n things that rest, so many less one begin at each movement
  std::string triggerParameterName;          // starts them; the state that it leads to has the same name
  std::string floatParameterName = "Speed";  // of that state
  float animSpeedMultiplier = 1;
  bool randomizeSpeed = false;  // between these instead
  float maxMultiplier = 1, minMultiplier = 1;
  std::vector<Ref<Animator>> animators;
  std::vector<Ref<LevelObject>> movingObjects;
  SETTINGS(Component, animateProbability, triggerParameterName, floatParameterName, animSpeedMultiplier, randomizeSpeed,
           maxMultiplier, minMultiplier, animators, movingObjects)

 protected:
  void Created() override;

 private:
  void Animate(LevelObject&);
};
