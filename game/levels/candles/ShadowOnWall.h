#pragma once
#include "engine/core/Component.h"

class SceneObject;

// What one flame throws onto the wall of one thing: it falls to the other side, and grows as the flame comes near, and
// pales as that ducks. It stands where it is put in the level, upright.
class ShadowOnWall : public Component {
 public:
  Ref<SceneObject> thing, flame;
  float growth = 1;        // how much larger than the thing it can be
  float darkness = 0.36f;  // from 0 to 1
  SETTINGS(Component, thing, flame, growth, darkness)

 protected:
  void LateUpdate() override;
};
