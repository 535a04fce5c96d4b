#pragma once
#include "engine/core/Component.h"

class Beckons;
class DragObjectBase;

// What nothing loose may hide, such as a face. Whatever is let go over its object's collider, or rolls there, slides
// back to where it was taken. So two loose things can keep clear of each other: the upper one goes.
class KeepsClear : public Component {
 public:
  std::vector<Ref<DragObjectBase>> things;
  float beside = 0;                     // units round it that are kept clear as well, for a thing's foot
  bool sparesPlaced = false;            // what has its place over it may stay there
  std::vector<Ref<Beckons>> objectors;  // ask each time: who is in the way, what would do better there, or a thought
  SETTINGS(Component, things, beside, sparesPlaced, objectors)

 protected:
  void PhysicsStep() override;
};
