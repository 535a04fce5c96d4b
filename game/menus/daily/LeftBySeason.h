#pragma once
#include "engine/core/Component.h"

// What a season of the daily puzzle leaves behind is there on the day after it.
class LeftBySeason : public Component {
 public:
  Ref<SceneObject> left;
  SETTINGS(Component, left)

 protected:
  void Enabled() override;
};
