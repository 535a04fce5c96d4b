#pragma once
#include "game/behaviours/motion/Beckons.h"

class ObjectStack;

// A board that wants the pile once everything stands on one in the right order, but elsewhere. A scale is heard up the
// pile, which leans over to the board, and that answers.
class BeckonsPile : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
  void Beckon() override;

 private:
  const ObjectStack* PileElsewhere() const;  // or null
};
