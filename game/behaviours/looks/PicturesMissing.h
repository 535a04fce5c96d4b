#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

class LevelObject;

// The wish in a thought, which is for what is left: it has the picture of the first things here that aren't all where
// they belong. It changes only while the bubble above it is gone.
class PicturesMissing : public Component {
 public:
  struct Picture {
    std::vector<Ref<LevelObject>> of;
    Asset<Sprite> sprite;
    RECORD(of, sprite)
  };
  std::vector<Picture> pictures;
  SETTINGS(Component, pictures)

 protected:
  void Update() override;
};
