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

// A tower of boxes. One of each colour waits beside it, and another takes its place. Once a row is full, and no lid in
// it is alone with its colour, the house sinks by all rows up to that one, and the game puts some boxes of its own into
// the next. Halfway to the moon, everything begins to fall to the moon: the rest hangs from there, until both towers
// meet.
class TupperwareTower : public StackableGrid, public ITries {
 public:
  Ref<StackableGrid> foundationBlocks;  // what it is built on; whatever leaves play moves below its object
  std::vector<Template> blockPrefabs;   // each with a TupperwareTowerObject
  int goalTowerHeight = 10;             // rows
  int hangsFrom = 5;                    // after so many rows all falls to the moon
  float ascendSpeed = 1;                // seconds for each row
  float firstAscentDelay = 5;           // seconds after the first boxes have been dropped
  float rowCompleteFlashSpeed = 1;      // seconds
  bool shakeInTopRow = false;           // all boxes, while there is one
  std::vector<Color> blockColors;       // of lids
  bool rowsOfOneColor = false;          // else each needs only one other like it
  std::vector<Vec2> waitingPlaces;  // one for each; near the moon they are on their heads, too. Empty: boxes fall past
  Vec2 spawnSpeed{2, 4};            // seconds from one of these to the next, at least and at most
  float spawnEdgeDistance = 1;      // units from the screen's left or right edge, by turns
  int helpfulBlockPercent = 50;     // how often it is one that fits
  std::vector<int> moonCells;       // where boxes hang from the moon already, two to a row, and of different colours
  Vec2 autoBlockStagger;            // seconds from one box that the game drops to the next
  float autoDropSpeed = 1, autoBounceAmount = 0.25f;  // of these
  // How many, from the second time on; at first there are two. They go on with a row, and never complete it.
  Vec2Int minMaxNumAutoBlocks{2, 2};
  Ref<TupperwareTower_Intro> intro;
  Ref<TupperwareTower_Outro> outro;
  Ref<TupperwareTower_Sky> sky;
  Ref<CatClimb> catClimb;
  Template rowCompleteBurst;                 // shown on top of a completed row
  std::vector<Ref<QueueMusic>> musicQueues;  // the higher, the later
  std::vector<Asset<AudioClip>> ascendSfx;   // one of them
  bool skipIntro = false;
  std::vector<Ref<SceneObject>> steps;  // one for each row of the goal, switched on when that is complete

  SETTINGS(StackableGrid, foundationBlocks, blockPrefabs, goalTowerHeight, hangsFrom, ascendSpeed, firstAscentDelay,
           rowCompleteFlashSpeed, shakeInTopRow, blockColors, rowsOfOneColor, waitingPlaces, spawnSpeed,
           spawnEdgeDistance, helpfulBlockPercent, moonCells, autoBlockStagger, autoDropSpeed, autoBounceAmount,
           minMaxNumAutoBlocks, intro, outro, sky, catClimb, rowCompleteBurst, musicQueues, ascendSfx, skipIntro, steps)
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
  bool Hangs() const { return m_rowsBelow > 0; }
  bool IsShaking() const { return shakeInTopRow && !Hangs() && grid && grid->HasTopRowObject(); }

  void TowerInteractive();
  void TowerIsCompleted();

  // ---- What comes next
  static Grid::Cells AvailableCellsForBlock(Grid& grid);  // the first gap of the lowest row that has one
  struct Choice {
    const SceneObject* box = nullptr;  // a template
    Color lid{0, 0, 0, 0};
  };
  Choice GetFittingBlock(const Grid::Cells& run, Grid& grid, bool mayCompleteRow) const;
  bool IsRowInOrder(int row) const;
  std::vector<TupperwareTowerObject*> LonelyInRow(int row) const;  // with no room left for another one like them

  void OnGridObjectsInit() override;
  void RefreshGrid() override;
  bool CheckSolved() override { return towerComplete; }
  bool IsInVain() const override;
  void Try() override;  // that row: its lonely lids wobble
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

  void SendBox(Color lid);                            // to where such boxes wait
  Box& ReleaseBox(const Choice& choice, Vec2 above);  // from there; near the moon from below
  void SpawnTowerBlocks();                            // for as long as the tower grows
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
  void RiseBy(float distance, float seconds, Callback<> arrive);
  void TurnOver(int row);
  void HangFromMoon(float distance, float seconds);
  void ReachMoon();
  void WaitForRow();
  void ClaimCells();
  void HideWhatHasSunk();
  void PlayMusicOfHeight();
  void DoAutoBlocks();
  void LockAutoBlockColumns(const GridObject& box, const Grid::Cell& cell);
  void ShakeObjectsInStack(bool doShake);

  float m_spawnSide = 1;  // of the last box that fell past: 1 is the right one
  int m_rowsBelow = 0;    // those that stand, once the others hang
  int m_currentMusicIndex = -1;
  int m_oddRow = -1;  // where a box has been put that leaves it open
};
