#include "game/mechanics/grids/GridPuzzleGraphicSet.h"

#include <charconv>

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"

REGISTER_COMPONENT(GridPuzzleGraphicSet)

// The whole text, or nothing.
static bool ReadNumber(std::string_view text, int& number) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

Vec2Int GridPuzzleGraphicSet::GridPuzzleGraphic::GetImpliedSizeFromName() const {
  const std::string_view name = sprite ? std::string_view(sprite->name) : "";
  const std::string_view size = name.substr(0, name.find('-'));
  const std::size_t cross = size.find('x');
  Vec2Int cells;
  if (cross != size.npos && ReadNumber(size.substr(0, cross), cells.x) &&
      ReadNumber(size.substr(cross + 1, size.find('x', cross + 1) - cross - 1), cells.y))
    return cells;
  LogWarning("GridPuzzleGraphic::GetImpliedSizeFromName failed to parse " + std::string(name));
  return {};
}

void GridPuzzleGraphicSet::SetSprites(const std::vector<Asset<Sprite>>& sprites, float borderPixelSize) {
  margin = borderPixelSize;
  graphics.clear();
  m_graphicSizesMap.clear();
  for (const Asset<Sprite>& sprite : sprites) graphics.push_back({sprite});
}

std::vector<Asset<Sprite>> GridPuzzleGraphicSet::GetSpritesForSize(Vec2Int size) {
  if (m_graphicSizesMap.empty())
    for (const GridPuzzleGraphic& graphic : graphics) {
      const Vec2Int own = graphic.GetImpliedSizeFromName();
      m_graphicSizesMap[{own.x, own.y}].push_back(graphic);
    }
  std::vector<Asset<Sprite>> sprites;
  if (auto found = m_graphicSizesMap.find({size.x, size.y}); found != m_graphicSizesMap.end())
    for (const GridPuzzleGraphic& graphic : found->second) sprites.push_back(graphic.sprite);
  return sprites;
}
