#pragma once
#include "engine/core/Component.h"

// Somebody who gets hold of something: it comes to the mouth from wherever it lies, and stays there.
class Snatches : public Component {
 public:
  Ref<SceneObject> thing, mouth;
  float seconds = 0.3f;  // that it takes
  SETTINGS(Component, thing, mouth, seconds)
  OPERATIONS(Component, Snatch)

  void Snatch();  // called by an animation
};
