#pragma once
#include "engine/core/Component.h"

class Animator;
class Collider;
class DragObject;
class Draggables;

// Somebody who would like to have one. Their animator is told "Given" as one is put there, and "Taken" as it goes
// again.
class WaitsForStar : public Component {
 public:
  Ref<Draggables> stars;
  Ref<Collider> place;  // where theirs belongs
  SETTINGS(Component, stars, place)

 protected:
  void Update() override;

 private:
  bool m_hasOne = false;
};
