#pragma once
#include "engine/core/Component.h"

// A bubble that rises from whoever moves about: to their upper right, or to where the view has room for it.
class TurnsInwards : public Component {
 public:
  Ref<SceneObject> picture;  // in it, which is never seen mirrored
  Vec2 size = {3.4f, 3};     // of the bubble with what leads to it
  SETTINGS(Component, picture, size)

 protected:
  void Update() override;
};
