#pragma once
#include "engine/core/Component.h"

// It hangs from something that turns, swings, and comes to rest upright. Like a lens, it shows what is behind it on its
// head, and from there the other side.
class Dewdrop : public Component {
 public:
  Ref<SceneObject> view;  // a picture of all that
  SETTINGS(Component, view)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  float m_from = 0;                  // where it hung last
  float m_degrees = 0, m_speed = 0;  // of its swing
};
