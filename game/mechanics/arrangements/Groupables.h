#pragma once
#include "engine/core/Tweens.h"
#include "game/objects/ObjectController.h"

class DragObject;
class GroupSolution;

// The puzzle of putting things together in heaps. Those that lie close to each other are neighbours, and neighbours of
// neighbours belong to the same heap. An object is placed as soon as a solution accepts it where it lies; the puzzle is
// solved once just one solution accepts them all.
class Groupables : public ObjectController {
 public:
  struct ObjectGroup {  // a heap, in no particular order
    std::vector<Ref<DragObject>> objectsInGroup;

    void Add(DragObject& dragObj);  // and its neighbours
    void Add(const std::vector<Ref<DragObject>>& dragObjs);
    void Remove(const DragObject& dragObj) { std::erase(objectsInGroup, &dragObj); }
    bool IsEmpty() const { return objectsInGroup.empty(); }
    bool Contains(const DragObject& dragObj) const;
    bool Intersects(const DragObject& dragObj) const;  // it has neighbours, and it or one of them is here
  };

  std::vector<Ref<DragObject>> groupObjects;
  std::vector<Ref<GroupSolution>> solutions;  // the place of the right one here becomes the solution id
  float proximityMetric = 1;                  // units between two colliders, below which they are neighbours
  bool acceptRows = false;  // straight rows count as well, however far apart, and parts of a table: each holds one set
  bool mayTouch = false;    // sets count as soon as they are together, whatever lies beside them
  SETTINGS(ObjectController, groupObjects, solutions, proximityMetric, acceptRows, mayTouch)

  void TestObjectsProximity(DragObject* objToTest = nullptr);  // judges anew, after a look at this one or at all
  const ObjectGroup* GetGlobalGroupForObject(const DragObject& dragObj) const;  // null: it lies alone

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void ObjectDropped(DragObject&) { TestObjectsProximity(); }
  void ObjectIsMoving(DragObject& pushed);

  void SetProximalObjects(DragObject& dragObj);
  void LinkRows();       // each set of three or more that has a row for itself
  bool TellSetsApart();  // if all sets of a solution lie in rows, or together: then just their members are neighbours
  const GroupSolution* InRows() const;  // the one with the smallest sets
  const GroupSolution* AllTogether() const;
  const GroupSolution* InParts() const;
  void UpdateGroups();
  void UpdateGlobalGroupForObject(DragObject& dragObj);
  void ManageSolutions();
  void CheckPlaced();
  void KeepThoseThatLieAlone();
  const GroupSolution* LeadingRule() const;  // which accepts most of them where they lie
  void UpdateSolvedCondition();
  void MarkStray();  // the one that spoils a solution, when all others lie right

  bool Accepts(const GroupSolution& solution, const DragObject& dragObj) const;
  bool MayPlace(const GroupSolution& solution, DragObject& dragObj) const;
  bool IsRight(DragObject& dragObj, const GroupSolution* rule = nullptr) const;  // by this rule, or by any
  bool IsPairByChance(const GroupSolution& solution, const DragObject& dragObj) const;  // among others
  GroupSolution* GetSharedSolution() const;  // the only one that accepts all objects, or null
  static bool Follows(const ObjectGroup& heap, const GroupSolution& way, const DragObject* member = nullptr);
  static bool HasItsShare(const GroupSolution& solution, const ObjectGroup& group);
  static bool GroupMatchesObjectSet(const GroupSolution& solution, const ObjectGroup& group,
                                    const DragObject* objPresentInSet = nullptr);
  static bool GroupObjectsAreContiguous(const std::vector<DragObject*>& dragObjs);
  static bool IsRightWithout(const DragObject& stray, const GroupSolution& solution);
  static int GetGroupConnectionsCount(const std::vector<DragObject*>& dragObjs);  // of them and all that they touch

  std::vector<ObjectGroup> m_globalObjectGroups;
  TweenId m_lookAgain = 0;
  TweenId m_patience = 0;
};
