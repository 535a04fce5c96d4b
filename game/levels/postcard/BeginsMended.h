#pragma once
#include "engine/core/Component.h"

class DragObject;

// Who has put the pieces together once, and looks for the other way, finds them together.
class BeginsMended : public Component {
 public:
  static constexpr int startOrder = -1;  // before the pieces, which record where they lie
  std::vector<Ref<DragObject>> pieces;
  SETTINGS(Component, pieces)

 protected:
  void Started() override;
};
