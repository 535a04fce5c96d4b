#pragma once
#include "engine/core/Component.h"

class Animator;
class Collider;
class Draggables;

// Tells an animator whether something has settled in a place: its switch "Taken" is on then.
class TakenPlace : public Component {
 public:
  Ref<Collider> place;
  Ref<Draggables> puzzle;
  Ref<Animator> animator;
  SETTINGS(Component, place, puzzle, animator)

 protected:
  void Update() override;
};
