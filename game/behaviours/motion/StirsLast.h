#pragma once
#include "game/behaviours/motion/Beckons.h"

// Beside each puzzle's Level. Once all but one or two things have their places, and the hand has rested for long
// without anybody saying a word, those that are left over stir.
class StirsLast : public Beckons {
 public:
  StirsLast() {
    patience = 8;
    onlyPatient = evenSettled = true;
    tellsWhy = false;
  }
  SETTINGS(Beckons)

 protected:
  void Beckon() override;  // (replaces)
};
