#pragma once
#include "game/objects/DraggablesBase.h"

class BoxCollider;
class SolutionSets;

// The puzzle of putting every object on a target so that together they make one of the accepted arrangements. A
// solution is a scene object with targets below it.
class Draggables : public DraggablesBase {
 public:
  using Axis = DragAxis;
  struct TargetGroup {  // targets that count as one place
    std::vector<Ref<Collider>> targets;
    RECORD(targets)
  };

  std::vector<Ref<SceneObject>> solutions;   // the accepted arrangements; the target groups when left empty
  Ref<SolutionSets> solutionSets;            // those that share an id; may be empty
  bool doDisableSolutions = false;           // each placed object rules out the solutions that it is not part of
  bool matchAnyTarget = false;               // every object may use every target
  bool adjacentPlacement = false;            // only beside targets that are taken
  std::vector<Ref<Collider>> anchorTargets;  // where that begins
  bool ignoreNestedTargets = false;
  Ref<Collider> detectableTargetsArea;  // only targets in it; may be empty
  bool disallowPlacementIfOverlappingUnplacedObjects = false;
  float disallowOverlapThreshhold = 0;
  bool snapObjectsOnSolved = false;
  std::vector<TargetGroup> equivalentTargets;
  bool swapOnDrop = true;              // let go on a taken place, a thing changes places with what is there
  DragAxis lockAxis = DragAxis::None;  // for all its objects
  Ref<BoxCollider> dragBounds;         // for all its objects; may be empty

  SETTINGS(DraggablesBase, solutions, solutionSets, doDisableSolutions, matchAnyTarget, adjacentPlacement,
           anchorTargets, ignoreNestedTargets, detectableTargetsArea, disallowPlacementIfOverlappingUnplacedObjects,
           disallowOverlapThreshhold, snapObjectsOnSolved, equivalentTargets, swapOnDrop, lockAxis, dragBounds)

  std::vector<Ref<SceneObject>> validSolutions;  // those still open

  void SetNewDragObjects(SharedList<Ref<LevelObject>> objects, bool clearAllLevelObjects);
  void SetupObjects();

  // ---- Placing
  void CheckObjectsPlacement(DragObject& dragObj, bool bypassSolvedCheck) override;
  virtual bool TryCheckObjectsPlacement(DragObject& dragObj);  // whether it lies where an open solution wants it
  virtual bool TryPlaceObject(DragObject& dragObj);            // places it, unless the object itself is against it
  virtual void DraggablesObjectPlaced(DragObject&) {}

  // ---- Solutions
  void ActiveSolutions(DragObject& dragObj);  // brings the object's own list up to date
  virtual std::vector<SceneObject*> GetObjectActiveSolutions(DragObject& dragObj);
  static bool IsTargetInSolution(const Collider& target, const SceneObject& solution);
  bool ObjectHasRelevantActiveSolution(const DragObject& dragObj) const;
  bool ObjectHasValidSolution(const DragObject& dragObj) const;
  void ManageSolutions();  // finds validSolutions anew
  void SetSolutionsActive();
  virtual void UpdateSolvedCondition();  // reports anew
  virtual bool CheckSolved();            // all is placed, in one arrangement; asked after each drop
  bool ObjectsSetsSatisfied() const;
  SceneObject* GetSharedSolution(const std::vector<DragObject*>& objectsToTest) const;  // the only one, or null
  virtual int GetSolutionId();  // of what CheckSolved has found, so override both; -1: none, and it isn't solved
  void OnSolved() override;
  bool IsPartOfDisorder(const LevelObject& thing) const override;

  // ---- Targets
  virtual bool TargetIsOccupiable(const Collider&) { return true; }  // an object on it takes it from others
  std::vector<Collider*> GetOccupiedTargets(const DragObject* dragObj);
  std::vector<DragObject*> GetObjectsInTarget(const Collider& target) const;  // or held over it
  bool TargetIsObstructed(DragObject& obj, Collider& target);
  std::vector<Collider*> GetTargetObstacles(DragObject& dragObj, Collider& target);
  void ManageTargets(DragObject* dragObj);  // of adjacentPlacement: opens those beside what others have taken
  Collider* NearestEmptyTarget(DragObject& dragObj);
  // What is let go on a taken place changes places with what is there: that goes where the other one was taken from. It
  // slides back when the other can't leave, or when it may not lie there itself. Things that share a place don't mind.
  void ChangePlaces(DragObject& dragObj);
  void OnTargetEntered(DragObject& dragObj, Collider& target) override;
  void OnTargetExited(DragObject& dragObj, Collider& target) override;
  void OnPickupObject(DragObject& dragObj) override;
  void OnDropObject(DragObject& dragObj) override;

 protected:
  void Started() override;
  void Enabled() override;

  bool MayEnter(DragObject& dragObj, Collider& target);

  Ref<SceneObject> m_sharedSolution;  // what the last test found

 private:
  bool MayUse(DragObject& dragObj, Collider& target);  // taken or not
  Collider* TakenPlaceUnder(const DragObject& dragObj);
  void ClearPlace(const DragObject& dragObj, const Collider& place);  // of what only lies about there
  std::vector<Ref<Collider>> PlaceAround(Collider& target) const;     // the target, and all that count as one with it
  void SendWhereTaken(DragObject& dragObj, Vec3 itLay);
  const SceneObject* NearestSolution() const;  // null as long as a thing has no place
  void MarkMisfits();
  void DependencyObjectPlaced(DragObject& dragObj) { CheckObjectsPlacement(dragObj, false); }
  void ObjectTaken(DragObject& dragObj);
  void ObjectSnapped(DragObject& snapped);
  void LevelConditionMet(LevelInterface&);

  Ref<DragObject> m_taken;    // by the hand
  Ref<Collider> m_takenFrom;  // its place until then; empty when it lay loose
};
