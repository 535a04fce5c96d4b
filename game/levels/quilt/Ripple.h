#pragma once
#include "engine/core/Component.h"

class SceneObject;

// Runs through a cloth of many pieces: while it does, a picture of them all bends in their place.
class Ripple : public Component {
 public:
  Ref<SceneObject> cloth;  // a CanvasGroup with the pieces below it
  Vec2 size = {8, 8};      // of the cloth, around the ripple's own place
  float seconds = 0.9f;
  float swing = 0.02f;  // in parts of its width
  SETTINGS(Component, cloth, size, seconds, swing)

 protected:
  void Enabled() override;
  void Update() override;
  void Disabled() override;

 private:
  void Show(bool asOne);

  float m_time = 0;
};
