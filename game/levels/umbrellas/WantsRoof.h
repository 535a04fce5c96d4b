#pragma once
#include "game/behaviours/motion/Beckons.h"

class IndexedAttribute;

// Somebody wet. Once an umbrella has been put away, and all are folded, they ask for an open one.
class WantsRoof : public Beckons {
 public:
  std::vector<Ref<IndexedAttribute>> umbrellas;
  SETTINGS(Beckons, umbrellas)

 protected:
  bool IsDue() const override;
};
