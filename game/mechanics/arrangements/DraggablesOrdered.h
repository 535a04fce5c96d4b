#pragma once
#include <map>

#include "game/objects/Draggables.h"

class ObjectsOrder;

// Rows in which the order counts: books by height, washing from small to large. Each target group is a row, and each
// solution has an ObjectsOrder that the objects in one row have to follow.
class DraggablesOrdered : public Draggables {
 public:
  INNER_ENUM(TargetSortType, XAxis, YAxis, Index)  // Index: as they lie below their group
  using Targets = std::vector<Collider*>;

  bool elasticTargetSpacing = false;  // a row's targets spread to fit what is on them
  float elasticSpeed = 1;             // seconds
  Ease elasticTweenType = Ease::OutCubic;
  TargetSortType sortType = TargetSortType::XAxis;  // how the targets of a row follow each other
  bool orderStatesMustMatch = false;                // all rows run forwards, or all of them backwards
  SETTINGS(Draggables, elasticTargetSpacing, elasticSpeed, elasticTweenType, sortType, orderStatesMustMatch)

  // Looks at all objects anew, one in each frame, since one that is put down may change what the others are worth.
  void CheckObjectsPlacement(DragObject& dragObj, bool bypassSolvedCheck) override;
  std::vector<SceneObject*> GetObjectActiveSolutions(DragObject& dragObj) override;
  bool CheckSolved() override;
  void OnDropObject(DragObject& dragObj) override;

  // ---- A row
  Targets SortTargets(Targets targetsToSort) const;
  std::vector<DragObject*> GetObjectsOccupyingTargets(const Targets& targets) const;  // null where nothing is
  int ObjectTargetIndex(const DragObject& dragObj, const Targets& targets) const;     // -1 when it is on none
  DragObject* GetObjectOccupyingTargetAtIndex(const Targets& targets, int index) const;
  static ObjectsOrder* GetOrderForSolution(const SceneObject& solution);

  void ElasticTargetSpacing();
  float GetElasticTargetSize(const Targets& targets, int targetIndex) const;  // along the row

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void SetupElasticTargets(LevelInterface&);
  void SpreadTargets(const Targets& row, const Bounds& bounds);
  Routine CheckAllPlacements();

  Routine m_placementCheck;
  std::size_t m_nextToCheck = 0;
  std::map<const SceneObject*, Bounds> m_elasticTargetsInitialBoundsDict;  // of each row, when the level came in
};
