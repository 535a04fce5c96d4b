#pragma once
#include "engine/core/Component.h"

// Puts its object on the collision layer of another one, as long as it is asked to.
class MatchLayer : public Component {
 public:
  Ref<SceneObject> objectToMatch;
  bool doLayerSwap = true;
  SETTINGS(Component, objectToMatch, doLayerSwap)

 protected:
  void Update() override;
};
