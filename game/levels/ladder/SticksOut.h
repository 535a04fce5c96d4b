#pragma once
#include "game/behaviours/looks/Answers.h"

// A rung that reaches out on both sides of a ladder, as it is longer than its place: not in its first target, but in
// one further up. It rocks there, and whom it asks to say so thinks of one that fits.
class SticksOut : public Answers {
 public:
  SETTINGS(Answers)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (extends)
};
