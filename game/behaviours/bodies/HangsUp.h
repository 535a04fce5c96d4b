#pragma once
#include "engine/core/Component.h"

class DragObjectBase;

// A nail for what no puzzle wants there: things that are let go over its object's collider hang from it. That is a
// trigger on the layer "Surface", so that they don't fall.
class HangsUp : public Component {
 public:
  std::vector<Ref<DragObjectBase>> things;
  SETTINGS(Component, things)

 protected:
  void Enabled() override;

 private:
  void Dropped(DragObjectBase& thing);
};
