#pragma once
#include "engine/core/Component.h"

// A block of a grid in which somebody has moved in: while something stands on its lid, its animator's switch is on.
class LivedIn : public Component {
 public:
  std::string coveredKey = "Covered";
  SETTINGS(Component, coveredKey)

 protected:
  void Update() override;
};
