#pragma once
#include "engine/core/Component.h"

class Answers;
class DragObjectBase;

// What nothing loose may hide, such as a face. Whatever is let go over its object's collider, or rolls there, slides
// back to where it was taken.
class KeepsClear : public Component {
 public:
  std::vector<Ref<DragObjectBase>> things;
  bool sparesPlaced = false;            // what has its place over it may stay there
  std::vector<Ref<Answers>> objectors;  // answer each time: who is in the way, or what would do better there
  SETTINGS(Component, things, sparesPlaced, objectors)

 protected:
  void PhysicsStep() override;
};
