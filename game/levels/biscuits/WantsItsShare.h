#pragma once
#include "game/answers/Reason.h"

class Collider;
class DragObject;

// A paw that asks for the one thing that is its own, until that lies before it.
class WantsItsShare : public Reason {
 public:
  Ref<DragObject> share;
  Ref<Collider> place;
  SETTINGS(Reason, share, place)

  bool HasIt() const;

  bool Holds() const override { return !HasIt(); }
};
