#pragma once
#include "engine/core/Component.h"

class DraggablesStacked;

// Comes in from the right, and pushes along whatever is piled up in its way.
class PushesPiles : public Component {
 public:
  Ref<DraggablesStacked> puzzle;
  float reach = 0;  // units from its position to its left end
  SETTINGS(Component, puzzle, reach)

 protected:
  void LateUpdate() override;
};
