#pragma once
#include "game/behaviours/motion/Beckons.h"

class Collider;
class DragObject;

// A paw that asks for the one thing that is its own, until that lies before it.
class WantsItsShare : public Beckons {
 public:
  Ref<DragObject> share;
  Ref<Collider> place;
  SETTINGS(Beckons, share, place)

  bool HasIt() const;

 protected:
  bool IsDue() const override { return !HasIt() && Beckons::IsDue(); }
};
