#pragma once
#include "game/answers/TriesAgain.h"
#include "game/events/GameEvents.h"
#include "game/levels/leftovers/TupperwareTowerObject.h"
#include "game/mechanics/grids/StackableGrid.h"

class AudioClip;
class CatClimb;
class QueueMusic;
class TupperwareTower_Intro;
class TupperwareTower_Outro;
class TupperwareTower_Sky;

struct GameEvent_TupperwareTowerStarted : LevelObjectController_GameEvent {};  // raised by the tower below
struct GameEvent_TupperwareTowerFinished : LevelObjectController_GameEvent {};

// A tower of boxes that fall past. Once a row of it is full, with lids of one colour, the house sinks by all rows up to
// that one, and the game puts some boxes of its own into the next. So many rows, and it is high enough.
class TupperwareTower : public StackableGrid, public ITries {
 public:
  Ref<StackableGrid> foundationBlocks;  // what it is built on; whatever leaves play moves below its object
  std::vector<Template> blockPrefabs;   // each with a TupperwareTowerObject
  Vec2 spawnSpeed;                      // seconds from one falling box to the next, at least and at most
  float spawnEdgeDistance = 1;          // units from the screen's left or right edge, by turns
  int helpfulBlockPercent = 50;         // how often it is one that fits
  int goalTowerHeight = 10;             // rows
  float ascendSpeed = 1;                // seconds for each row
  float firstAscentDelay = 5;           // seconds after the first boxes have been dropped
  float rowCompleteFlashSpeed = 1;      // seconds
  bool shakeInTopRow = false;           // all boxes, while there is one
  std::vector<Color> blockColors;       // of lids
  Vec2 autoBlockStagger;                // seconds from one box that the game drops to the next
  float autoDropSpeed = 1, autoBounceAmount = 0.25f;  // of these
  Vec2Int minMaxNumAutoBlocks{0, 3};                  // how many, from the second time on; at first there are two
  bool autoBlocksAlike = false;                       // they go on with a row as it has begun, not with any colour
  Ref<TupperwareTower_Intro> intro;
  Ref<TupperwareTower_Outro> outro;
  Ref<TupperwareTower_Sky> sky;
  Ref<CatClimb> catClimb;
  Template rowCompleteBurst;                 // shown on top of a completed row
  std::vector<Ref<QueueMusic>> musicQueues;  // the higher, the later
  std::vector<Asset<AudioClip>> ascendSfx;   // one of them
  bool skipIntro = false;
  std::vector<Ref<SceneObject>> steps;  // one for each row of the goal, switched on when that is complete

  SETTINGS(StackableGrid, foundationBlocks, blockPrefabs, spawnSpeed, spawnEdgeDistance, helpfulBlockPercent,
           goalTowerHeight, ascendSpeed, firstAscentDelay, rowCompleteFlashSpeed, shakeInTopRow, blockColors,
           autoBlockStagger, autoDropSpeed, autoBounceAmount, minMaxNumAutoBlocks, autoBlocksAlike, intro, outro, sky,
           catClimb, rowCompleteBurst, musicQueues, ascendSfx, skipIntro, steps)
  OPERATIONS(StackableGrid, TowerInteractive)

  // ---- State, readable by all
  std::vector<Ref<GridObject>> startBlocks;
  float ascentDistance = 0;    // units that the house has sunk
  float normalizedAscent = 0;  // the completed part of the goal
  int totalSectionsComplete = 0, totalRowsCompleted = 0;
  bool towerComplete = false;
  bool isAscending = false;

  float Height() const { return grid->CellHeight() * static_cast<float>(goalTowerHeight); }
  float MoonHeight() const;
  const std::vector<Color>& GetColors() const { return blockColors; }
  bool IsShaking() const { return shakeInTopRow && grid && grid->HasTopRowObject(); }

  void TowerInteractive();
  void TowerIsCompleted();

  // ---- What comes next
  static Grid::Cells AvailableCellsForBlock(Grid& grid);  // the first gap of the lowest row that has one
  struct Choice {
    const SceneObject* box = nullptr;  // a template
    Color lid{0, 0, 0, 0};
  };
  Choice GetFittingBlock(const Grid::Cells& run, Grid& grid, bool isAuto) const;
  bool IsRowInOrder(int row) const;                             // full, with lids of one colour
  std::vector<TupperwareTowerObject*> OddInRow(int row) const;  // what has to be taken out for that

  void OnGridObjectsInit() override;
  void RefreshGrid() override;
  bool CheckSolved() override { return towerComplete; }
  bool IsInVain() const override;
  void Try() override;  // that row: its odd lids wobble
  void ObjectDroppedOutsideCell(GridObject& gridObj) override;

 protected:
  void Enabled() override;
  void Disabled() override;
  void Update() override;
  void Destroyed() override { TheTweens.CancelAll(object()); }

 private:
  using Box = TupperwareTowerObject;

  void InterludeEnds(GameEventData& data);
  void TransitionInComplete(GameEventData&) { StartTower(); }
  void StartTower();
  void StartBlocksComplete();

  void SpawnTowerBlocks();  // for as long as the tower grows
  void SpawnBlock();
  Box& MakeBox(const Choice& choice, bool isPlayable, Grid::Cell* cell);

  void BoxPickedUp(GameEventData& data);
  void BoxDropped(GameEventData& data);
  void BoxDropComplete(GameEventData& data);
  bool IsOverTower(const GridObject& box) const;
  bool IsThrownOut(const GridObject& box) const;

  void Pressed(GameEventData& data);
  void CheckRowCompletion(const GridObject& box);
  void TowerBlockComplete(int row);
  void ReleaseTowerObject(GridObject& box);
  void MoveUnderFoundation(GridObject& box);
  void DoSuccessAnimations(int row, const Grid::Objects& boxes);
  void AscendTower(int row);
  void TowerDidAscend();
  void ClaimCells();
  void CleanupFoundationObjects();
  void PlayMusicOfHeight();
  void DoAutoBlocks();
  void LockAutoBlockColumns(const GridObject& box, const Grid::Cell& cell);
  void ShakeObjectsInStack(bool doShake);

  float m_spawnSide = 1;  // of the last box that fell past: 1 is the right one
  int m_currentMusicIndex = -1;
  int m_oddRow = -1;  // where a box has been put that leaves it open
};
