#pragma once
#include <vector>

#include "engine/core/Component.h"

class DraggablesOrdered;

// A line that pegs its washing on, each by its child "Pegs", as soon as it is full and all of it hangs in order.
class PegsOn : public Component {
 public:
  Ref<DraggablesOrdered> puzzle;  // to which the line is a target group
  SETTINGS(Component, puzzle)

 protected:
  void Update() override;

 private:
  std::vector<Ref<SceneObject>> m_pegs;
};
