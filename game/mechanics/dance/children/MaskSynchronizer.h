#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;

// Beside a SpriteMask: it cuts one picture and nothing else, wherever that one is sorted.
class MaskSynchronizer : public Component {
 public:
  Ref<SpriteRenderer> spriteToMask;
  SETTINGS(Component, spriteToMask)

 protected:
  void LateUpdate() override;
};
