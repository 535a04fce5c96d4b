#pragma once
#include "game/answers/Answers.h"

// A rung that reaches out on both sides of a ladder, as it is longer than its place: not in its first target, but in
// one further up. It rocks there, as does the last one that is left over, and whom it asks to say why thinks of a
// ladder.
class SticksOut : public Answers {
 public:
  SETTINGS(Answers)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (extends)
};
