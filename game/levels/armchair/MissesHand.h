#pragma once
#include "game/behaviours/motion/Beckons.h"

class CatInterludeLevelObject;

// What a cat thinks of while the player sees to everything but her, and the hand is elsewhere.
class MissesHand : public Beckons {
 public:
  Ref<CatInterludeLevelObject> cat;
  float reach = 2.1f;  // units: with the hand as near as that, she has it
  SETTINGS(Beckons, cat, reach)

 protected:
  bool IsDue() const override;
};
