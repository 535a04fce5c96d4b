#pragma once
#include "game/behaviours/motion/AnimationStarter.h"

class PanObjectBase;
class Sprite;
class SpriteRenderer;

// Lets it snow in a globe: whenever the scene inside changes as the player turns it, or somebody shakes it, some of the
// flakes that lie begin to fall.
class SnowController : public Component {
 public:
  int snowFallProbability = 3;           // of n flakes that lie, so many less one begin
  float snowFallMultiplier = 1;          // of their speed
  bool randomizeFallMultiplier = false;  // between these instead
  float maxMultiplier = 1, minMultiplier = 1;
  Ref<PanObjectBase> panObject;              // the globe
  Ref<SpriteRenderer> globeContentRenderer;  // the scene in it
  std::vector<Ref<Animator>> snowAnimators;  // the flakes: "Snow" starts them, at the speed "FallSpeed"
  SETTINGS(Component, snowFallProbability, snowFallMultiplier, randomizeFallMultiplier, maxMultiplier, minMultiplier,
           panObject, globeContentRenderer, snowAnimators)
  OPERATIONS(Component, LetItSnow)

  void LetItSnow();

 protected:
  void Created() override;
  void Update() override;

 private:
  Asset<Sprite> m_currentGlobeContent;
};
