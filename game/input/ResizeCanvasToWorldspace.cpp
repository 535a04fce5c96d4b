#include "game/input/ResizeCanvasToWorldspace.h"

#include <cmath>

#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(ResizeCanvasToWorldspace)

void ResizeCanvasToWorldspace::Created() {
  const Camera* camera = Camera::Main();
  auto* rect = object().Get<RectTransform>();
  if (!camera || !rect) return;
  float distance = std::abs(camera->object().Position().z);
  rect->SetSize({distance * 16 / 9, distance});
}
