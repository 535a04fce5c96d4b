#pragma once
#include "engine/core/Component.h"

class DragObject;

// Beside a DragObject: the ring child that it is put on is placed with it, and takes it along from then on.
class ParentToTarget : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void ObjectPlaced(DragObject& thing);
};
