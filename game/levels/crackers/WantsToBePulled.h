#pragma once
#include "game/answers/Reason.h"

class Beckons;

// A cracker in a row: when it is its turn, and the hand is empty, it stirs again and again.
class WantsToBePulled : public Reason {
 public:
  Ref<Beckons> thought;  // of what comes then, until the player has pulled one; may be empty
  SETTINGS(Reason, thought)

  bool Holds() const override;
  void Show() override;
};
