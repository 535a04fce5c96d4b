#pragma once
#include "game/behaviours/motion/Beckons.h"

class IndexedAttribute;

// Somebody wet. As long as the hand only puts umbrellas from here to there, and all are folded, they ask for an open
// one.
class WantsRoof : public Beckons {
 public:
  std::vector<Ref<IndexedAttribute>> umbrellas;
  SETTINGS(Beckons, umbrellas)

 protected:
  bool IsDue() const override;
};
