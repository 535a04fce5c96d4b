#include "game/input/ZoomManager.h"

REGISTER_COMPONENT(ZoomManager)

void ZoomManager::Created() {
  s_instance = this;
  if (Camera* camera = Camera::Main()) m_defaultCameraPos = camera->At(), m_defaultOrthoSize = camera->halfHeight;
}
