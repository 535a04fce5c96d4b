#pragma once
#include "engine/render/Sprite.h"
#include "game/mechanics/grids/GridObject.h"

// A box of leftovers. It falls past the tower until a hand catches it, and stands in it from then on. What the tower
// has locked stays there.
class TupperwareTowerObject : public GridObject {
 public:
  struct Lid {  // as it is drawn for one colour: that never stands alone
    Color color;
    Asset<Sprite> picture, food;  // what such boxes hold; may be empty
    RECORD(color, picture, food)
  };

  Ref<SceneObject> blockState;  // how it stands: the lid, with the bottom as its first sub-renderer
  Ref<SceneObject> spinState;   // how it falls: two pictures, the lid first, and whatever carries it
  Ref<SceneObject> shine;       // on what is locked; may be empty
  Color color;                  // of the lid
  Color lockedColor;            // tints the bottom of what is locked
  std::vector<Lid> lids;
  SETTINGS(GridObject, blockState, spinState, shine, color, lockedColor, lids)

  // ---- State, readable by all
  bool inPlay = false;  // caught, or put there by the game; else it falls
  bool isLocked = false;
  bool isAutoblock = false;  // put there by the game
  bool isOdd = false;        // its row asks for another colour: it stands askew

  SpriteRenderer* blockLid() const { return renderer; }
  SpriteRenderer* blockBottom() const;
  bool PreventSelection() const override;

  void SetColor(Color lidColor);
  void SetPlayableState(bool isPlayable) { inPlay = isPlayable; }
  void InitTowerObject(std::shared_ptr<Grid> towerGrid, Color lidColor, bool isPlayable, Grid::Cell* initCell);
  void InitObjectInCell(Grid::Cell& initCell) override;  // it waits high above it
  void DropIntoCell();                                   // from there
  void DoFlash(float seconds);
  void Leave();  // its level, for good

 protected:
  void Created() override;
  void Update() override;

 private:
  void ShowState();
  void Lean();
  void FallPast();

  Ref<SpriteRenderer> spinLid, spinBottom;
  float m_lean = 0;  // degrees
};
