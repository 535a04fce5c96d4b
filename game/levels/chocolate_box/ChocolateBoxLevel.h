#pragma once
#include <optional>

#include "game/layouts/LaidOutLevel.h"
#include "game/mechanics/grids/GridPuzzleData.h"

class Collider;
class GridObject;
class GridPuzzle;
class Sprite;
class SpriteRenderer;

// A day's chocolates. Where they don't fill their box, somebody keeps a cell free.
struct Chocolates {
  struct Piece {
    Vec2Int size;  // in cells
    Vec2 at;       // where it fell, from the middle of the box
    float degrees = 0;
    Asset<Sprite> picture;
  };
  GridPuzzleData grid;
  float margin = 0;  // units around each picture
  std::vector<Piece> pieces;
  std::optional<Vec2Int> kept;  // that cell
  Color cloth, box;
};

// Chocolates lie all about their box. Where one is missing, somebody has eaten it, and has its cup for something else
// each day.
class ChocolateBoxLevel : public LaidOutLevel<Chocolates> {
 public:
  Ref<::GridPuzzle> GridPuzzle;             // on the box
  Template gridObjectPrefab;                // a GridObject with a picture and a BoxCollider
  Ref<Collider> table;                      // on which they come to lie
  std::vector<Ref<Collider>> taken;         // but not there
  std::vector<Ref<SpriteRenderer>> cloths;  // in the colours of the day
  std::vector<Ref<SpriteRenderer>> boxes;
  Ref<GridObject> cup;               // no chocolate gets there
  Ref<SceneObject> gap;              // goes to it in the end
  Ref<SpriteRenderer> gift;          // what fills it...
  std::vector<Asset<Sprite>> gifts;  // ...is one of these, by the day's seed
  SETTINGS(LaidOutLevel, GridPuzzle, gridObjectPrefab, table, taken, cloths, boxes, cup, gap, gift, gifts)

  void Init(const Chocolates& chocolates) override;
  bool CheckWinCondition(GameEventData& data) override;

 private:
  void KeepFree(const std::optional<Vec2Int>& cell);
  GridObject& CreateGridObject(const Chocolates& chocolates, const Chocolates::Piece& piece);
};
