#pragma once
#include "engine/core/Component.h"

// As soon as its object is there, it has these on: each comes to a place of its own, in the order in which they hung.
class Wears : public Component {
 public:
  std::vector<Ref<SceneObject>> things, places;  // places from left to right
  float seconds = 0.45f;
  SETTINGS(Component, things, places, seconds)

 protected:
  void Started() override;
};
