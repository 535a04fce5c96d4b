#pragma once
#include "engine/core/Component.h"

class Sprite;
class StickerObject;

// The cat beside the calendar tries what is let go over it or its paw: it chews some, wears the rest on its head, and
// gives all of it back.
class TastesStickers : public Component {
 public:
  std::vector<Asset<Sprite>> food;
  Ref<SceneObject> mouth;
  SETTINGS(Component, food, mouth)

  bool Takes(StickerObject& sticker);  // unless it is out of reach
};
