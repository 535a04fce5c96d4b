#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;

// The thread by which a spider hangs: a LineRenderer on its object, with its points in the world.
class SpiderLine : public Component {
 public:
  Ref<SpriteRenderer> Spider;
  Vec3 AnchorPoint{0, 5, 0};
  Vec3 Offset;  // from the spider's position to where the thread leaves it
  SETTINGS(Component, Spider, AnchorPoint, Offset)

 protected:
  void LateUpdate() override;
};
