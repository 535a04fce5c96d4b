#pragma once
#include "game/mechanics/switches/IndexedAttribute.h"

class Sprite;
class SpriteRenderer;

// Shows a picture for each index.
class IndexedSprite : public IndexedAttribute {
 public:
  Ref<::SpriteRenderer> SpriteRenderer;  // the one beside it when left empty
  std::vector<Asset<Sprite>> Sprites;
  SETTINGS(IndexedAttribute, SpriteRenderer, Sprites)

  Range IndexRange() const override { return {0, static_cast<float>(Sprites.size()) - 1}; }
  void OnObjectStateChanged() override;

 protected:
  void Started() override;

 private:
  void UpdateSprite();
};
