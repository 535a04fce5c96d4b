#pragma once
#include "game/behaviours/motion/Beckons.h"

// A cracker in a row: when it is its turn, and the hand is empty, it stirs again and again.
class WantsToBePulled : public Beckons {
 public:
  Ref<Beckons> thought;  // each second time, of how it is done, until the player has pulled one; may be empty
  SETTINGS(Beckons, thought)

 protected:
  bool IsDue() const override;  // (replaces)
  void Beckon() override;       // (extends)

 private:
  bool m_isSecondTime = false;
};
