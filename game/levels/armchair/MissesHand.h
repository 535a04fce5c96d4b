#pragma once
#include "game/answers/Reason.h"

class CatInterludeLevelObject;

// What a cat thinks of while the player sees to everything but her, and the hand is elsewhere.
class MissesHand : public Reason {
 public:
  Ref<CatInterludeLevelObject> cat;
  float reach = 2.1f;  // units: with the hand as near as that, she has it
  SETTINGS(Reason, cat, reach)

  bool Holds() const override;
};
