#include "game/levels/on_his_belly/BatteryBox.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(Battery)
REGISTER_COMPONENT(BatteryBox)

void Battery::SetAwake(bool isAwake) { renderer->sprite = isAwake ? awake : asleep; }

// ---- What it looks like

Vec2 BatteryBox::InUnits(Vec2Int size) const {
  return Vec2{static_cast<float>(size.x), static_cast<float>(size.y)} * BatteryToWorldConversion;
}

void BatteryBox::Build(const GridLayoutData& layout) {
  m_layout = layout;
  const Vec2 size = InUnits(layout.gridSize);
  SetGrid({size.x, size.y, layout.gridSize.x, layout.gridSize.y});
  BoxFloor->size = size;
  BoxEdge->size = size + Vec2{edgeWidth, edgeWidth};
  for (SceneObject* wall : std::vector(Walls->Children())) DestroyAtFrameEnd(wall);
  BuildWalls(true);
  BuildWalls(false);
}

// One wall for each straight run between neighbours in different compartments.
void BatteryBox::BuildWalls(bool isUpright) {
  const Vec2Int size = m_layout.gridSize;
  const int lines = isUpright ? size.x : size.y, length = isUpright ? size.y : size.x;
  const auto isWall = [&](int line, int along) {
    const Grid::Cell* cell = isUpright ? grid->GetCellAtIndex(grid->GetCellIndex(line, along))
                                       : grid->GetCellAtIndex(grid->GetCellIndex(along, line));
    const Grid::Cell* before =
        isUpright ? grid->GetCellAtIndex(grid->GetCellIndex(line - 1, along)) : grid->GetCellBelow(*cell);
    return !(CompartmentOf(*cell) == CompartmentOf(*before));
  };
  for (int line = 1; line < lines; ++line)
    for (int from = 0, to = 0; from < length; from = to + 1) {
      for (to = from; to < length && isWall(line, to);) ++to;
      if (to == from) continue;
      const float middle = static_cast<float>(from + to) / 2, across = static_cast<float>(line);
      const Vec2 at = (isUpright ? Vec2{across, middle} : Vec2{middle, across}) * BatteryToWorldConversion;
      SceneObject& wall = *Instantiate(*WallPrefab, Walls);
      wall.SetLocalPosition(Vec3(at - InUnits(size) * 0.5f));
      wall.SetLocalRotation(isUpright ? 0 : 90);
      wall.Need<SpriteRenderer>().size.y = static_cast<float>(to - from) * BatteryToWorldConversion + wallOverlap;
    }
}

// ---- What it takes

const GridLayoutData::IntRect& BatteryBox::CompartmentOf(const Grid::Cell& cell) const {
  return *std::ranges::find_if(m_layout.rects, [&](const GridLayoutData::IntRect& one) {
    return cell.xPos >= one.pos.x && cell.xPos < one.pos.x + one.size.x && cell.yPos >= one.pos.y &&
           cell.yPos < one.pos.y + one.size.y;
  });
}

bool BatteryBox::IsInLine(const Grid::Cell& cell, const GridObject& battery) const {
  const auto& [pos, size] = CompartmentOf(cell);
  const int x = cell.xPos - pos.x, y = cell.yPos - pos.y;
  return x % battery.cellUnits.x == 0 && y % battery.cellUnits.y == 0 && x + battery.cellUnits.x <= size.x &&
         y + battery.cellUnits.y <= size.y;
}

Grid::Cell* BatteryBox::ObjectIsInAvailableCell(GridObject& gridObj, const Grid::Cells& cellGroup) {
  Grid::Cell* cell = GridPuzzle::ObjectIsInAvailableCell(gridObj, cellGroup);
  return cell && IsInLine(*cell, gridObj) ? cell : nullptr;
}

bool BatteryBox::ObjectCanFitInEmptyCell(const Grid::Cell& cell, const GridObject& gridObj) {
  return IsInLine(cell, gridObj) && GridPuzzle::ObjectCanFitInEmptyCell(cell, gridObj);
}

// ---- Full ones

bool BatteryBox::IsFull(const GridLayoutData::IntRect& compartment) const {
  const Grid::Cells cells = grid->GetCellGroup(grid->GetCellIndex(compartment.pos.x, compartment.pos.y),
                                               compartment.size.x, compartment.size.y);
  return std::ranges::all_of(cells, &Grid::Cell::Occupied);
}

void BatteryBox::CheckObjectsPlacement(GridObject& gridObj) {
  GridPuzzle::CheckObjectsPlacement(gridObj);
  for (GridObject* block : gridObjects)
    if (auto* battery = As<Battery>(block))
      battery->SetAwake(battery->InsideCell() && IsFull(CompartmentOf(*battery->occupiedCell)));
  const int full =
      static_cast<int>(std::ranges::count_if(m_layout.rects, [this](const auto& one) { return IsFull(one); }));
  if (std::exchange(m_fullCompartments, full) >= full) return;
  sleeper->SetTrigger("Twitch");
  constexpr float halfAsleep = 0.4f;
  SoundFX::Play(voice, halfAsleep);
}
