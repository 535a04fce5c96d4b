#include "game/mechanics/grids/GridObject.h"

#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(GridObject)

Grid::Cell* GridObject::TopRightCornerCell() const {
  return cellsOccupied.empty() ? nullptr : grid->GetCellAtIndex(cellsOccupied.back());
}

float GridObject::DistanceTo(const Grid::Cell& cell) const {
  return Length(grid->BottomLeftCornerOfCell(cell) - BottomLeftCorner());
}

// ---- Its cells

void GridObject::InitGrid(std::shared_ptr<Grid> newGrid, Vec2Int units, Grid::Cell* initInCell) {
  if (renderer && !m_isInitialized) initialSortingLayer = renderer->sortingLayer;
  ReleaseFromCells();
  grid = std::move(newGrid);
  if (units.x > 0) cellUnits.x = units.x;
  if (units.y > 0) cellUnits.y = units.y;
  if (initInCell) InitObjectInCell(*initInCell);
  if (!m_isInitialized) Init();
}

void GridObject::PositionObjectInCell(const Grid::Cell& cell, bool occupyCell) {
  objectPos = initialObjectPos = Vec3(GetPositionInCell(cell));
  object().SetPosition(objectPos);
  if (occupyCell) SetOccupiedCell(&cell);
}

Vec2 GridObject::GetPositionInCell(const Grid::Cell& cell) const {
  return grid->BottomLeftCornerOfCell(cell) + grid->ToWorldDirection(Size() * 0.5f);
}

Grid::Cells GridObject::GetObjectCellGroup(const Grid::Cell* groupForCell) const {
  return grid->GetCellGroup(groupForCell, cellUnits.x, cellUnits.y);
}

void GridObject::SetOccupiedCell(const Grid::Cell* cell) {
  Grid::Cell* entered = grid ? grid->GetCellAtIndex(grid->GetCellIndex(cell)) : nullptr;
  if (entered == occupiedCell) return;
  occupiedCell = entered;
  if (!entered) return;
  cellsOccupied.clear();
  for (Grid::Cell* covered : GetObjectCellGroup(entered)) {
    if (!Helpers::Contains(covered->containedObjects, this)) covered->containedObjects->push_back(this);
    cellsOccupied.push_back(covered->index);
  }
}

void GridObject::ReleaseFromCells() {
  SetOccupiedCell(nullptr);
  if (grid) grid->RemoveObjectFromCell(cellsOccupied, *this);
  cellsOccupied.clear();
}

// ---- Snapping into them

void GridObject::Snap(const Grid::Cell& snapToCell, bool addToCellImmediately, bool mute) {
  for (TweenId tween : {snapTween, snapRendererTween, pickupRotateTween}) TheTweens.Cancel(tween);
  if (isDropping) CancelDrop();
  snapped = true;
  isActive = false;
  SceneObject& picture = renderer ? renderer->object() : object();
  const Vec3 seenAt = picture.Position();
  if (addToCellImmediately) {
    ReleaseFromCells();
    PositionObjectInCell(snapToCell, true);
    picture.SetPosition(seenAt);
  }
  objectPos = Vec3(GetPositionInCell(snapToCell));

  auto tell = [this] { GameEventManager::AddGameEvent<GameEvent_ObjectSnapped>({.LevelObject = this}); };
  TweenOptions options{.ease = snapEaseType, .overshoot = snapOvershoot};
  TheTweens.TurnLocalTo(TiltPivotObj(), 0, snapTime, options);
  if (addToCellImmediately) options.onComplete = {this, tell};
  if (addToCellImmediately && &picture != &object()) {
    snapRendererTween = TheTweens.MoveLocal(picture, originRendererPos, snapTime, options);
  } else {  // below its parent, so that it arrives also while its level slides
    const SceneObject* parent = object().Parent();
    snapTween = TheTweens.MoveLocal(object(), parent ? parent->ToLocal(objectPos) : objectPos, snapTime, options);
  }
  if (!mute && objectSFX) objectSFX->SnapSound(true, snapTime);
  if (!addToCellImmediately) tell();
}

void GridObject::Unsnap() {
  PickupObject(true);
  snapped = false;
  if (objectSFX) objectSFX->SnapSound(false);
}

void GridObject::OnPlaced(bool isNew) {
  if (sendToSort != SortingLayer::None && !isBeingHeld) SetSortOrderAndZDepth(0);
  if (isNew && doPlacedSound && objectSFX) objectSFX->Placed();
}

void GridObject::DropRandomTilt() {
  if (!InsideCell()) DragObjectBase::DropRandomTilt();
}
