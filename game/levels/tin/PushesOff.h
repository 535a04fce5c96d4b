#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObject;

// Somebody who smells what a lid is put over. Their animator has "Smells" as long as any of it lies there, and calls
// PushOff.
class PushesOff : public Component {
 public:
  Ref<DragObject> lid;
  Ref<Collider> under;
  std::vector<Ref<DragObject>> treats;
  Ref<SceneObject> aside;  // where the lid goes
  SETTINGS(Component, lid, under, treats, aside)
  OPERATIONS(Component, PushOff)

  void PushOff();

 protected:
  void Update() override;

 private:
  bool IsShutAway() const;
};
