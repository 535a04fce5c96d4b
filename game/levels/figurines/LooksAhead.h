#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

class DragObject;

// A figurine that stares into space until a Groupables has found something to be close before its nose.
class LooksAhead : public Component {
 public:
  std::vector<Ref<DragObject>> things, noses;
  Asset<Sprite> stares, sees, blushes;  // with nothing, one of the things or another nose before its own
  SETTINGS(Component, things, noses, stares, sees, blushes)

 protected:
  void Update() override;
};
