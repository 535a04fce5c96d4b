#pragma once
#include "engine/core/Component.h"

// A head that goes along with what it watches.
class NodsAlong : public Component {
 public:
  Ref<SceneObject> watched;
  float share = 0.4f;  // of its turn
  SETTINGS(Component, watched, share)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  float m_rotation = 0;
};
