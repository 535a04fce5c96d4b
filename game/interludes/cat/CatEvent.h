#pragma once
#include "game/interludes/Interlude.h"

// The cat interrupts.
class CatEvent : public Interlude {
 public:
  SETTINGS(Interlude)
  OPERATIONS(Interlude, CatEventPerformed)

  void CatEventPerformed();  // called by its animation when the visit is over
};
