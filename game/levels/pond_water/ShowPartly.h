#pragma once
#include "engine/render/SpriteRenderer.h"

// What nobody sees isn't drawn either.
inline void ShowPartly(SpriteRenderer& picture, float part) {
  picture.color.a = part;
  picture.SetEnabled(part > 0.005f);
}
