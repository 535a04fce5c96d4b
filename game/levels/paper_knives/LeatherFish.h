#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObject;
class DragObjectBase;

// A fish of soft leather. Its bones may be put into it, and it may be pulled over them: while they are cold, it
// shivers, they show their frost, and whatever the hand has moved goes back. With them, it can be taken by its tail.
// Laid along a letter, it slips off them until that is cut open.
class LeatherFish : public Component {
 public:
  Ref<DragObject> bones;
  Ref<Collider> opening;
  SETTINGS(Component, bones, opening)

 protected:
  void Enabled() override;

 private:
  void PutDown(DragObjectBase& fish);
  void HasTail(DragObject& bones);
  void HasNoTail(DragObject& bones);
  void Given(DragObjectBase& bones);
  bool HasBones() const;
  void Feel(DragObjectBase& moved);
  void ReachTo(float right);
  void Bare(DragObjectBase& fish);
};
