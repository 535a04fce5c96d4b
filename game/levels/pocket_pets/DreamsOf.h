#pragma once
#include "engine/core/Component.h"

// Somebody who wants to lie beside somebody else. The animator beside this is told whether it does.
class DreamsOf : public Component {
 public:
  Ref<SceneObject> whom;         // empty: it is happy anywhere
  float reach = 3.6f;            // units between two that lie side by side
  std::string state = "Beside";  // a switch of the animator
  SETTINGS(Component, whom, reach, state)

 protected:
  void Update() override;
};
