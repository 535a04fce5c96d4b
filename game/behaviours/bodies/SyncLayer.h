#pragma once
#include "engine/core/Component.h"

// Keeps its object on the collision layer of another one.
class SyncLayer : public Component {
 public:
  Ref<SceneObject> objectToSync;
  SETTINGS(Component, objectToSync)

 protected:
  void LateUpdate() override;
};
