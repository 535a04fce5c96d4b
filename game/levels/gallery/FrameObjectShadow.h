#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;

// Lies under what rolls in a painting: the nearer it is to the ground, the larger and darker.
class FrameObjectShadow : public Component {
 public:
  Ref<SpriteRenderer> ShadowCaster;
  Vec2 DistRange{0.5f, 1};  // units between the two: at the first it is full, at the second there is none
  Vec2 ScaleRange{0.1f, 1};
  Vec2 AlphaRange{0, 1};
  SETTINGS(Component, ShadowCaster, DistRange, ScaleRange, AlphaRange)

 protected:
  void LateUpdate() override;
};
