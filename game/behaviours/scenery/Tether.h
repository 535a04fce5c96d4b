#pragma once
#include "engine/core/Component.h"

// A chain or a rope from its object to the hook, wherever that is. Its own line draws it.
class Tether : public Component {
 public:
  Ref<SceneObject> hook;
  Vec2 eye;          // of the hook, in its own plane
  float sag = 0.3f;  // units
  SETTINGS(Component, hook, eye, sag)

 protected:
  void LateUpdate() override;
};
