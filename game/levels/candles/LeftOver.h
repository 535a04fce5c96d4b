#pragma once
#include "engine/core/Component.h"

class DragObject;

// Once all others share a place, the last one stands askew wherever else it is: it could go there, too.
class LeftOver : public Component {
 public:
  std::vector<Ref<DragObject>> things;
  SETTINGS(Component, things)

 protected:
  void Update() override;

 private:
  bool IsLeftOver(DragObject& thing) const;
};
