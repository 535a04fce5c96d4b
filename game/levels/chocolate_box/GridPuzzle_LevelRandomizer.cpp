#include "game/levels/chocolate_box/GridPuzzle_LevelRandomizer.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/grids/GridPuzzleGraphicSet.h"

REGISTER_COMPONENT(GridPuzzle_LevelRandomizer)

using Pictures = std::vector<Asset<Sprite>>;

// One that no other piece has, as long as there are any.
static Asset<Sprite> ExclusiveExactSizeSpriteSelector(Random& random, Pictures ofSize, Pictures& used) {
  const Pictures all = ofSize;
  std::erase_if(ofSize, [&](const Asset<Sprite>& picture) { return Helpers::Contains(used, picture); });
  if (ofSize.empty()) LogError("a picture has to serve twice");
  used.push_back(Extensions::RandomElement(random, ofSize.empty() ? all : ofSize));
  return used.back();
}

// The first cell that no chocolate covers.
static std::optional<Vec2Int> FreeCellOf(const GridLayoutData& layout) {
  for (int x = 0; x < layout.gridSize.x; ++x)
    for (int y = 0; y < layout.gridSize.y; ++y) {
      auto covers = [&](const GridLayoutData::IntRect& rect) {
        const int right = x - rect.pos.x, up = y - rect.pos.y;
        return right >= 0 && right < rect.size.x && up >= 0 && up < rect.size.y;
      };
      if (std::ranges::none_of(layout.rects, covers)) return Vec2Int{x, y};
    }
  return {};
}

Chocolates GridPuzzle_LevelRandomizer::Draw(Random& random) {
  SelectLevelColors(random, 0);
  const GridPuzzleLayoutGenerator& boxes = *RngData->GridLayoutGenerator;
  const GridLayoutData& layout = Extensions::RandomElement(random, boxes.LayoutConfigs());
  const Vec2 size = RngData->GridSize();
  const float margin = static_cast<float>(boxes.CellBorderPixelSize()) / Canvas::kPixelsPerUnit;
  Chocolates chocolates{{size.x, size.y, layout.gridSize.x, layout.gridSize.y},
                        margin,
                        {},
                        FreeCellOf(layout),
                        LevelColors.at(0),
                        LevelColors.at(1)};

  GridPuzzleGraphicSet graphics;
  graphics.SetSprites(RngData->ObjectSprites, margin);
  Pictures used;
  for (const GridLayoutData::IntRect& rect : layout.rects) {
    const float across = random.Unit(), up = random.Unit();
    const float degrees = Extensions::CarelessAngle(random);
    const Asset<Sprite> picture = ExclusiveExactSizeSpriteSelector(random, graphics.GetSpritesForSize(rect.size), used);
    chocolates.pieces.push_back({rect.size, Vec2{across - 0.5f, up - 0.5f} * size, degrees, picture});
  }
  return chocolates;
}
