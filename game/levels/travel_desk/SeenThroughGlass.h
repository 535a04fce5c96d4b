#pragma once
#include "engine/core/Component.h"

// What lies under a magnifying glass, once more and larger: it slides against the hand, so that below the middle of the
// glass lies what is really there. The glass is a mask, and lies below the same parent.
class SeenThroughGlass : public Component {
 public:
  Ref<SceneObject> glass;
  SETTINGS(Component, glass)

 protected:
  void LateUpdate() override;
};
