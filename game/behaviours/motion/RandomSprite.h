#pragma once
#include "engine/core/Component.h"

class LevelInterface;
class Sprite;
class SpriteRenderer;

// Shows one of several pictures, perhaps mirrored. In a level that a seed rearranges it draws again each time.
class RandomSprite : public Component {
 public:
  std::vector<Asset<Sprite>> sprites;  // none: it keeps its own
  bool randomFlipX = false, randomFlipY = false;
  SETTINGS(Component, sprites, randomFlipX, randomFlipY)
  OPERATIONS(Component, RandomizeSprite)

  void RandomizeSprite();

 protected:
  void Enabled() override;
  void Started() override;

 private:
  void LevelRandomized(LevelInterface&) { RandomizeSprite(); }

  Ref<SpriteRenderer> m_spriteRenderer;
};
