#pragma once
#include "engine/render/Camera.h"

// Lets the player look closer. The play area is what the camera shows unzoomed.
class ZoomManager : public Component {
 public:
  static constexpr int startOrder = -10;
  static ZoomManager* Instance() { return s_instance; }  // null while the scene has none

  Vec2 GetCameraDefaultPos() const { return m_defaultCameraPos; }
  float GetCameraDefaultOrth() const { return m_defaultOrthoSize; }

 protected:
  void Created() override;

 private:
  static inline Ref<ZoomManager> s_instance;

  Vec2 m_defaultCameraPos;
  float m_defaultOrthoSize = Camera::kFixedHalfHeight;
};
