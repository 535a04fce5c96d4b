#pragma once
#include "engine/core/Component.h"

// As long as the player is a cat in the level, a whole arm reaches in from below, in place of the small paw.
class PlayersPaw : public Component {
 public:
  Ref<SceneObject> arm;  // its position is the tip
  SETTINGS(Component, arm)

 protected:
  void LateUpdate() override;
  void Disabled() override;

 private:
  void Show(bool isShown);

  float m_pressed = 0;  // 0 to 1, on the way
};
