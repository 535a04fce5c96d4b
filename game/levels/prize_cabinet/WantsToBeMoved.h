#pragma once
#include "game/answers/Reason.h"

class Polishes;

// The door of a compartment: left open though all is in order, it falls shut; it rattles while all stands outside. But
// with something dull behind it, it springs open, stays so, and that calls for the cloth.
class WantsToBeMoved : public Reason {
 public:
  Ref<Polishes> cloth;
  SETTINGS(Reason, cloth)

  bool Holds() const override;
  void Show() override;
};
