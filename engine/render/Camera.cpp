#include "engine/render/Camera.h"

REGISTER_COMPONENT(Camera)

static std::vector<Camera*> s_running;

Camera* Camera::Main() { return s_running.empty() ? nullptr : s_running.front(); }
void Camera::Enabled() { s_running.push_back(this); }
void Camera::Disabled() { std::erase(s_running, this); }
