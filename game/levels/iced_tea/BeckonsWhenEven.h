#pragma once
#include "game/behaviours/motion/Beckons.h"

class IndexedAttribute;

// Asks for another height as long as all the glasses are equally full, but not as they should be.
class BeckonsWhenEven : public Beckons {
 public:
  std::vector<Ref<IndexedAttribute>> glasses;
  SETTINGS(Beckons, glasses)

 protected:
  bool IsDue() const override;
};
