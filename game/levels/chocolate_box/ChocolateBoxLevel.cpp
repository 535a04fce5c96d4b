#include "game/levels/chocolate_box/ChocolateBoxLevel.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/layouts/LieApart.h"
#include "game/mechanics/grids/GridPuzzle.h"

REGISTER_COMPONENT(ChocolateBoxLevel)

void ChocolateBoxLevel::Init(const Chocolates& chocolates) {
  GridPuzzle->ClearGridObjects();
  GridPuzzle->SetGrid(chocolates.grid);
  std::vector<Collider*> pieces;
  for (const Chocolates::Piece& piece : chocolates.pieces) {
    GridObject& block = CreateGridObject(chocolates, piece);
    GridPuzzle->gridObjects.push_back(&block);
    pieces.push_back(block.collider);
  }
  KeepFree(chocolates.kept);
  LieApart(pieces, *table, taken);

  for (SpriteRenderer* part : cloths) part->color = chocolates.cloth;
  for (SpriteRenderer* part : boxes) part->color = chocolates.box;
  if (IsRandomized()) gift->sprite = Helpers::InTurn(gifts, RandomSeed());
}

bool ChocolateBoxLevel::CheckWinCondition(GameEventData& data) {
  if (!LaidOutLevel::CheckWinCondition(data)) return false;
  if (cup->object().IsActive()) gap->SetPosition(cup->object().Position());
  else gap->SetActive(false);  // nothing is missing
  return true;
}

void ChocolateBoxLevel::KeepFree(const std::optional<Vec2Int>& cell) {
  cup->object().SetActive(cell.has_value());
  if (!cell) return;
  const std::shared_ptr<Grid>& grid = GridPuzzle->grid;
  cup->InitGrid(grid, {1, 1}, grid->GetCellAtIndex(grid->GetCellIndex(cell->x, cell->y)));
}

GridObject& ChocolateBoxLevel::CreateGridObject(const Chocolates& chocolates, const Chocolates::Piece& piece) {
  SceneObject& object = *Instantiate(*gridObjectPrefab, GridPuzzle->gridContainer);
  object.name = "Block_" + std::to_string(piece.size.x) + "x" + std::to_string(piece.size.y);
  object.SetLocalPosition(Vec3(piece.at, -static_cast<float>(object.SiblingIndex())));
  constexpr float careful = 0.4f;  // of how it fell
  object.SetLocalRotation(piece.degrees * careful);

  const GridPuzzleData& grid = chocolates.grid;
  const Vec2 size = Vec2{grid.CellWidth(), grid.CellHeight()} *
                    Vec2{static_cast<float>(piece.size.x), static_cast<float>(piece.size.y)};
  object.Need<BoxCollider>().SetSize(size);
  auto& picture = object.Need<SpriteRenderer>();
  picture.sprite = piece.picture;
  picture.drawMode = DrawMode::Sliced;
  picture.size = size - Vec2{chocolates.margin, chocolates.margin} * 2;

  auto& block = object.Need<GridObject>();
  block.InitGrid(GridPuzzle->grid, piece.size, nullptr);
  return block;
}
