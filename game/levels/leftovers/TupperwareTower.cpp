#include "game/levels/leftovers/TupperwareTower.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioSource.h"
#include "engine/core/Log.h"
#include "engine/maths/Random.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/interludes/cat/CatClimb.h"
#include "game/levels/leftovers/TupperwareTower_Intro.h"
#include "game/levels/leftovers/TupperwareTower_Outro.h"
#include "game/levels/leftovers/TupperwareTower_Sky.h"

REGISTER_COMPONENT(TupperwareTower)

constexpr Color kNoColor{0, 0, 0, 0};

static float Draw(Vec2 range) { return TheRandom.Float(range.x, range.y); }
template <class T> static const T& DrawOne(const std::vector<T>& list) {
  return list[TheRandom.Int(0, static_cast<int>(list.size()))];
}

float TupperwareTower::MoonHeight() const {
  return Height() + (outro ? outro->transitionUpHeight : 0) + Helpers::worldHalfSize().y;
}

// ---- Its life

void TupperwareTower::Enabled() {
  StackableGrid::Enabled();
  TheTweens.PauseAll(object(), false);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &TupperwareTower::BoxPickedUp);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &TupperwareTower::BoxDropped);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropComplete>(this, &TupperwareTower::BoxDropComplete);
  GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &TupperwareTower::Pressed);
  if (skipIntro)
    GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this,
                                                                              &TupperwareTower::TransitionInComplete);
  else GameEventManager::ListenWhileEnabled<GameEvent_InterludeEnd>(this, &TupperwareTower::InterludeEnds);
}

void TupperwareTower::Disabled() {
  StackableGrid::Disabled();
  TheTweens.PauseAll(object());
}

void TupperwareTower::OnGridObjectsInit() {
  if (foundationBlocks) {
    std::vector<Ref<GridObject>>& first = foundationBlocks->gridObjects;
    first.insert(first.end(), gridObjects.begin(), gridObjects.end());
    startBlocks = first;
  }
  for (GridObject* block : startBlocks) {
    auto& box = dynamic_cast<Box&>(*block);
    box.inPlay = box.isLocked = box.isAutoblock = true;
    box.object().SetActive(false);
  }
  if (sky) sky->Init(MoonHeight());
  if (!skipIntro || !intro) return;
  intro->Refuse();
  intro->SetEnabled(false);
}

void TupperwareTower::InterludeEnds(GameEventData& data) {
  if (data.Interlude.As<TupperwareTower_Intro>()) StartTower();
}

void TupperwareTower::StartTower() {
  grid->isActive = false;
  float delay = 0;
  for (const Ref<GridObject>& block : startBlocks) {
    block->object().SetActive(true);
    delay += Draw(autoBlockStagger);
    auto drop = [block] { block.As<Box>()->DropIntoCell(); };
    TheTweens.Call(delay, {block, drop}, {.on = &object()});
  }
  TheTweens.Call(delay, {this, &TupperwareTower::StartBlocksComplete}, {.on = &object()});
  SpawnTowerBlocks();
  if (sky) sky->TransitionIn();
  GameEventManager::AddGameEvent<GameEvent_TupperwareTowerStarted>({.ObjectController = this});
}

void TupperwareTower::StartBlocksComplete() {
  level->SetInteractable(true);
  if (!catClimb) return;
  catClimb->StartCatClimb(grid->GetRowPosition(0, false));
  constexpr int kRows = 3;  // that the first boxes stand in
  TheTweens.Call(firstAscentDelay, {this, [this] { AscendTower(kRows - 1); }}, {.on = &object()});
}

void TupperwareTower::Update() {
  StackableGrid::Update();
  normalizedAscent = static_cast<float>(totalRowsCompleted) / static_cast<float>(goalTowerHeight);
  if (!isAscending) return;
  if (catClimb) catClimb->object().SetLocalPosition({0, -ascentDistance});
  if (sky) sky->Ascend({0, -ascentDistance}, normalizedAscent);
}

// ---- Boxes that fall past

void TupperwareTower::SpawnTowerBlocks() {
  auto goOn = [this] {
    if (towerComplete) return;
    SpawnBlock();
    SpawnTowerBlocks();
  };
  TheTweens.Call(Draw(spawnSpeed), {this, goOn}, {.on = &object()});
}

void TupperwareTower::SpawnBlock() {
  const Grid::Cells run = AvailableCellsForBlock(*grid);
  const bool isHelpful = TheRandom.Int(0, 101) <= helpfulBlockPercent && !run.empty() && gridIsActive();
  const Choice next =
      isHelpful ? GetFittingBlock(run, *grid, false) : Choice{&*DrawOne(blockPrefabs), DrawOne(blockColors)};
  if (!next.box || next.lid == kNoColor) return;
  Box& box = MakeBox(next, false, nullptr);
  level->SetupLevelObjects({&box}, false, false);
  m_spawnSide = -m_spawnSide;
  const Vec2 edge = Helpers::worldHalfSize();
  box.object().SetPosition({m_spawnSide * (edge.x - spawnEdgeDistance), edge.y + 3});
}

TupperwareTowerObject& TupperwareTower::MakeBox(const Choice& choice, bool isPlayable, Grid::Cell* cell) {
  Box& box = Instantiate(*choice.box, &object())->Need<Box>();
  box.InitTowerObject(grid, choice.lid, isPlayable, cell);
  return box;
}

Grid::Cells TupperwareTower::AvailableCellsForBlock(Grid& grid) {
  Grid::Cells run = grid.GetEmptyCells();
  for (std::size_t i = 1; i < run.size(); ++i)
    if (run[i]->yPos != run[0]->yPos || run[i]->index != run[i - 1]->index + 1) run.resize(i);
  return run;
}

static std::vector<Color> GetColorsInRow(Grid& grid, int row) {
  std::vector<Color> colors;
  for (const Grid::Cell* cell : grid.GetCellsInRow(row)) {
    const auto* box = cell->Occupied() ? (*cell->containedObjects)[0].As<TupperwareTowerObject>() : nullptr;
    if (box && std::ranges::none_of(colors, [&](Color other) { return Same(other, box->color); }))
      colors.push_back(box->color);
  }
  return colors;
}

TupperwareTower::Choice TupperwareTower::GetFittingBlock(const Grid::Cells& run, Grid& grid, bool isAuto) const {
  std::vector<const SceneObject*> fitting;
  for (const Template& prefab : blockPrefabs) {
    const Vec2Int units = prefab->Need<Box>().cellUnits;
    const bool isInside = !grid.GetCellGroup(run[0], units.x, units.y).empty();
    if (units.x <= static_cast<int>(run.size()) && isInside) fitting.push_back(&*prefab);
  }
  if (fitting.empty()) return {};
  Choice choice{DrawOne(fitting), DrawOne(blockColors)};
  const Vec2Int units = choice.box->Need<Box>().cellUnits;
  const std::vector<Color> colors = GetColorsInRow(grid, run[0]->yPos + (isAuto ? units.y - 1 : 0));
  if (!colors.empty() && (!isAuto || autoBlocksAlike)) choice.lid = DrawOne(colors);
  const auto gaps = std::ranges::count(grid.GetCellsInRow(run[0]->yPos), false, &Grid::Cell::Occupied);
  const bool completesRow = units.x == gaps && colors.size() == 1 && Same(colors[0], choice.lid);
  return isAuto && completesRow ? Choice() : choice;  // that is left to the player
}

// ---- What the hand does

void TupperwareTower::BoxPickedUp(GameEventData& data) {
  auto* box = data.LevelObject.As<Box>();
  if (!box || !box->object().IsIn(object()) || Helpers::Contains(gridObjects, box)) return;
  gridObjects.push_back(box);
  box->inPlay = true;
}

bool TupperwareTower::IsOverTower(const GridObject& box) const {
  const float middle = (grid->CellPosition(grid->cells.front()).x + grid->CellPosition(grid->cells.back()).x) / 2;
  return std::abs(box.objectPos.x - middle) < grid->width / 2;
}

// Lifted out of its column, and let go again high above it.
bool TupperwareTower::IsThrownOut(const GridObject& box) const {
  const Vec2 lifted = (box.objectPos - box.initialObjectPos).xy();
  return std::abs(lifted.x) < grid->CellWidth() / 2 && std::abs(lifted.y) > grid->CellHeight();
}

void TupperwareTower::ObjectDroppedOutsideCell(GridObject& gridObj) {
  const bool mayStay = IsOverTower(gridObj) && !IsThrownOut(gridObj);
  if (!mayStay || !FallOntoColumn(gridObj)) StackableGrid::ObjectDroppedOutsideCell(gridObj);
}

void TupperwareTower::BoxDropped(GameEventData& data) {
  auto* box = data.LevelObject.As<Box>();
  if (!box || box->isLocked || box->IsSliding() || !Helpers::Contains(gridObjects, box)) return;
  box->SetPlaced(box->InsideCell());
  if (box->InsideCell()) return CheckRowCompletion(*box);
  if (!gridIsActive() && IsOverTower(*box)) return;  // it waits there until the tower is at rest
  std::erase(gridObjects, box);
  box->inPlay = false;
  if (!IsOverTower(*box)) return;
  constexpr float kGlides = 1.4f;  // seconds, out of the picture
  const float side = box->objectPos.x < grid->container->Position().x ? -1 : 1;
  TheTweens.MoveLocalX(box->object(), side * (Helpers::worldHalfSize().x + 1), kGlides, {.ease = Ease::InOutQuad});
}

void TupperwareTower::BoxDropComplete(GameEventData& data) {
  auto* box = data.LevelObject.As<Box>();
  if (!box || !box->isAutoblock || !Helpers::Contains(gridObjects, box)) return;
  box->objectPos = box->object().Position();
  UpdateObjectOccupiedCells(*box);
  box->SetPlaced(box->InsideCell());
}

void TupperwareTower::TowerInteractive() {
  grid->isActive = true;
  for (GridObject* box : gridObjects) box->SetInteractable(true);
  RefreshGrid();
  for (GridObject* box : std::vector(gridObjects))
    if (!box->InsideCell() && !box->isBeingHeld && !dynamic_cast<Box&>(*box).isLocked) box->DropObject(true);
}

static void Wobble(GridObject& box, float degrees = 7, float seconds = 0.6f) {
  TheTweens.TurnBy(box.object(), degrees, seconds, {.ease = Ease::Punch});
  if (box.objectSFX) box.objectSFX->Collide();
}

// What is locked, or bears others, is not deaf.
void TupperwareTower::Pressed(GameEventData& data) {
  for (Box* box : object().Parent()->AllInChildren<Box>()) {
    const Vec2 away = data.Position - box->object().Position().xy();
    const bool isHit = std::abs(away.x) < grid->CellWidth() / 2 && std::abs(away.y) < grid->CellHeight() / 2;
    const bool isStuck = box->isLocked || (box->inPlay && !box->Interactable());
    if (isHit && isStuck && !isAscending && !towerComplete) return Wobble(*box);
  }
}

// ---- A row is full

bool TupperwareTower::IsInVain() const {
  return m_oddRow >= 0 && !isAscending && !towerComplete && !OddInRow(m_oddRow).empty();
}

void TupperwareTower::Try() {
  for (Box* box : OddInRow(m_oddRow)) Wobble(*box, 16, 1);
}

void TupperwareTower::CheckRowCompletion(const GridObject& box) {
  const int row = box.TopRightCornerCell()->yPos;
  m_oddRow = IsRowInOrder(row) ? -1 : row;
  if (m_oddRow >= 0) return;
  const Grid::Objects boxes = Grid::ObjectsIn(grid->GetCellsInRow(row));
  TowerBlockComplete(row);
  DoSuccessAnimations(row, boxes);
  TheTweens.Call(box.snapTime, {this, [this, row] { AscendTower(row); }}, {.on = &object()});
}

// The row goes on with what is locked in it, or else with what most of its lids are.
std::vector<TupperwareTowerObject*> TupperwareTower::OddInRow(int row) const {
  std::vector<Box*> odd;
  for (GridObject* box : Grid::ObjectsIn(grid->GetCellsInRow(row))) odd.push_back(dynamic_cast<Box*>(box));
  const auto counts = [&](const Box* box) {
    return std::pair(box->isLocked, std::ranges::count(odd, box->color, &Box::color));
  };
  if (odd.empty()) return odd;
  const Color asked = (*std::ranges::max_element(odd, {}, counts))->color;
  std::erase_if(odd, [&](const Box* box) { return box->isLocked || Same(box->color, asked); });
  return odd;
}

bool TupperwareTower::IsRowInOrder(int row) const {
  const Grid::Cells cells = grid->GetCellsInRow(row);
  const bool reachesAbove = std::ranges::any_of(Grid::ObjectsIn(cells), [row](const GridObject* box) {
    return box->TopRightCornerCell() && box->TopRightCornerCell()->yPos != row;
  });
  return Grid::RowIsFull(cells) && !reachesAbove && GetColorsInRow(*grid, row).size() == 1;
}

void TupperwareTower::TowerBlockComplete(int row) {
  grid->isActive = false;
  ShakeObjectsInStack(false);
  for (GridObject* box : GetObjectsInBlock(row))
    if (Helpers::Contains(gridObjects, box)) ReleaseTowerObject(*box);
  for (GridObject* box : gridObjects)
    if (box->InsideCell()) box->SetInteractable(false);
  ++totalSectionsComplete;
  totalRowsCompleted += row + 1;
  for (int i = 0; i < std::min(totalRowsCompleted, static_cast<int>(steps.size())); ++i) steps[i]->SetActive(true);
  if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(totalSectionsComplete);
  if (totalRowsCompleted < goalTowerHeight) return;
  LogInfo("SUCCESS!");
  TowerIsCompleted();
}

void TupperwareTower::MoveUnderFoundation(GridObject& box) {
  if (foundationBlocks) box.object().SetParent(&foundationBlocks->object());
  dynamic_cast<Box&>(box).isLocked = true;
}

void TupperwareTower::ReleaseTowerObject(GridObject& box) {
  if (const Grid::Cell* cell = box.occupiedCell)
    box.IsSnapping() ? box.Snap(*cell, true, true) : box.PositionObjectInCell(*cell, false);
  box.ReleaseFromCells();
  if (box.collider) box.collider->SetEnabled(false);
  std::erase(gridObjects, &box);
  MoveUnderFoundation(box);
}

void TupperwareTower::DoSuccessAnimations(int row, const Grid::Objects& boxes) {
  for (GridObject* box : boxes) dynamic_cast<Box&>(*box).DoFlash(rowCompleteFlashSpeed);
  if (!rowCompleteBurst) return;
  SceneObject& burst = *Instantiate(*rowCompleteBurst, &object());
  const auto* picture = burst.GetInChildren<SpriteRenderer>();
  const float halfHeight = picture ? picture->WorldBounds().Size().y / 2 : 0;
  burst.SetLocalPosition(Vec3(grid->GetRowPosition(row, true) + Vec2{0, halfHeight}));
  TheTweens.Call(2, {this, [seen = Ref(&burst)] { DestroyAtFrameEnd(&*seen); }}, {.on = &burst});
}

// ---- The house sinks

void TupperwareTower::AscendTower(int row) {
  if (towerComplete) return;
  const float distance = grid->GetRowPosition(row, true).y - grid->GetRowPosition(0, false).y;
  const float seconds = ascendSpeed * static_cast<float>(row + 1);
  auto sink = [&](SceneObject& what) {
    TheTweens.MoveLocalY(what, what.LocalPosition().y - distance, seconds, {.ease = Ease::InOutCubic});
  };
  for (GridObject* box : gridObjects) {
    if (box->isBeingHeld) continue;
    box->ReleaseFromCells();
    if (box->collider) box->collider->SetEnabled(false);
    box->SetInteractable(false);
    if (!foundationBlocks || !box->object().IsIn(foundationBlocks->object())) sink(box->object());
  }
  if (foundationBlocks) sink(foundationBlocks->object());
  auto ascend = [this](float sunk, float) {
    isAscending = true;
    ascentDistance = sunk;
  };
  TheTweens.Value(ascentDistance, ascentDistance + distance, seconds,
                  {.ease = Ease::InOutCubic,
                   .onStep = {this, ascend},
                   .onComplete = {this, &TupperwareTower::TowerDidAscend},
                   .on = &object()});
  if (catClimb) catClimb->ClimbBy(distance);
  SoundFX::Play(ascendSfx);
  PlayMusicOfHeight();
}

void TupperwareTower::PlayMusicOfHeight() {
  const int index = static_cast<int>(std::nearbyint(normalizedAscent * static_cast<float>(musicQueues.size())));
  Music* music = Music::Instance();
  if (index == m_currentMusicIndex || index >= static_cast<int>(musicQueues.size()) || !music) return;
  music->QueueSong(musicQueues[index], false);
  m_currentMusicIndex = index;
}

void TupperwareTower::TowerDidAscend() {
  isAscending = false;
  if (!towerComplete) {
    ClaimCells();
    totalSectionsComplete == 0 ? TowerInteractive() : DoAutoBlocks();
  }
  CleanupFoundationObjects();
}

// From below, as each needs something to stand on.
void TupperwareTower::ClaimCells() {
  std::vector<Ref<GridObject>> boxes = gridObjects;
  StableSort(boxes, [](const GridObject* a, const GridObject* b) {
    return a->object().Position().y < b->object().Position().y;
  });
  for (GridObject* box : boxes) {
    if (box->isBeingHeld) continue;
    box->objectPos = box->object().Position();
    const auto& own = dynamic_cast<Box&>(*box);  // the game's first ones have had nothing of the grid below them
    if (box->Placed() || own.isAutoblock) UpdateObjectOccupiedCells(*box);
    if (box->collider && !own.isLocked) box->collider->SetEnabled(true);
  }
}

void TupperwareTower::CleanupFoundationObjects() {
  if (!foundationBlocks) return;
  const float lowest = Helpers::WorldScreenEdges().bottom - grid->CellHeight() / 2;
  for (Box* box : foundationBlocks->object().AllInChildren<Box>())
    if (box->object().Position().y < lowest) box->Leave();
}

// ---- Boxes that the game puts in

void TupperwareTower::DoAutoBlocks() {
  Grid plan(*grid);
  const int most = totalSectionsComplete == 1 ? 2 : TheRandom.Int(minMaxNumAutoBlocks.x, minMaxNumAutoBlocks.y + 1);
  float delay = 0, lands = 0;
  for (int i = 0; i < most && !grid->HasTopRowObject(); ++i) {
    const Grid::Cells run = AvailableCellsForBlock(plan);
    const Choice next = run.empty() ? Choice() : GetFittingBlock(run, plan, true);
    if (!next.box || next.lid == kNoColor) break;
    Grid::Cell& cell = grid->cells[run[0]->index];
    Box& box = MakeBox(next, true, &cell);
    box.object().name = "[Auto]" + next.box->name;
    box.dropSpeed = autoDropSpeed;
    box.bounceAmount = autoBounceAmount;
    box.isLocked = box.isAutoblock = true;
    LockAutoBlockColumns(box, cell);
    gridObjects.push_back(&box);
    for (Grid::Cell* covered : plan.GetCellGroup(run[0], box.cellUnits.x, box.cellUnits.y))
      covered->containedObjects->push_back(&box);
    delay += Draw(autoBlockStagger);
    TheTweens.Call(delay + 0.1f, {&box, &Box::DropIntoCell}, {.on = &object()});
    lands = delay + 0.2f + box.dropSpeed;
  }
  if (lands == 0) TowerInteractive();
  else TheTweens.Call(lands, {this, &TupperwareTower::TowerInteractive}, {.on = &object()});
}

void TupperwareTower::LockAutoBlockColumns(const GridObject& box, const Grid::Cell& cell) {
  for (int column = cell.xPos; column < cell.xPos + box.cellUnits.x; ++column)
    for (GridObject* other : grid->GetObjectsInColumn(column, false))
      if (!dynamic_cast<Box&>(*other).isLocked) MoveUnderFoundation(*other);
}

// ---- It is high enough

void TupperwareTower::TowerIsCompleted() {
  towerComplete = true;
  GameEventManager::AddGameEvent<GameEvent_TupperwareTowerFinished>({.ObjectController = this});
  grid->isActive = false;
  for (GridObject* box : std::vector(gridObjects)) ReleaseTowerObject(*box);
  if (outro) outro->QueueOutroMusic();
  if (catClimb) catClimb->InterludeEventPerformed();
  Report(true, GetSolutionId());
}

// ---- It is nearly too high

void TupperwareTower::RefreshGrid() {
  StackableGrid::RefreshGrid();
  for (GridObject* block : gridObjects) {
    auto& box = dynamic_cast<Box&>(*block);
    box.isOdd = box.InsideCell() && Helpers::Contains(OddInRow(box.occupiedCell->yPos), &box);
  }
  if (shakeInTopRow) ShakeObjectsInStack(IsShaking());
}

void TupperwareTower::ShakeObjectsInStack(bool doShake) {
  for (GridObject* box : grid->GetAllObjectsInGrid()) box->ShakeObject(doShake);
  if (auto* rattle = object().Get<AudioSource>()) rattle->volume = doShake ? 1 : 0;
}
