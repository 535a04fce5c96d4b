#pragma once
#include <map>
#include <vector>

#include "engine/core/Component.h"

class Sprite;

// Pictures for blocks that are made in play, by the size of the block. A picture's name begins with that: 2x1-jar
// belongs to blocks two cells wide and one high.
class GridPuzzleGraphicSet : public Component {
 public:
  struct GridPuzzleGraphic {
    Asset<Sprite> sprite;
    bool allowRotation = true;  // by a quarter, for a block of the other orientation
    bool allowReflectionX = false, allowReflectionY = false;
    float stretchTolerance = 0.25f;  // how far the block's proportions may differ
    RECORD(sprite, allowRotation, allowReflectionX, allowReflectionY, stretchTolerance)

    Vec2Int GetImpliedSizeFromName() const;  // in cells; (0, 0) when the name tells none
  };

  float margin = 10;  // pixels of the screen that stay free around a picture
  std::vector<GridPuzzleGraphic> graphics;
  Asset<Sprite> fallbackSprite;  // for blocks that have none
  SETTINGS(Component, margin, graphics, fallbackSprite)

  void SetSprites(const std::vector<Asset<Sprite>>& sprites, float borderPixelSize);  // in place of its own
  std::vector<Asset<Sprite>> GetSpritesForSize(Vec2Int size);

 private:
  std::map<std::pair<int, int>, std::vector<GridPuzzleGraphic>> m_graphicSizesMap;  // filled when first asked for
};
