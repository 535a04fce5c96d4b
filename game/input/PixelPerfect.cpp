#include "game/input/PixelPerfect.h"

#include "engine/render/Camera.h"

REGISTER_COMPONENT(PixelPerfect)

void PixelPerfect::Update() {
  if (Camera* camera = Camera::Main()) camera->halfHeight *= camera->PixelsPerUnit() / floatable;
}
