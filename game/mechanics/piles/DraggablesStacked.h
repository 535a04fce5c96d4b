#pragma once
#include <memory>

#include "game/events/GameEvents.h"
#include "game/mechanics/piles/ObjectStack.h"
#include "game/objects/Draggables.h"

class ObjectsOrder;

struct GameEvent_ControllerCountChanged : GameEvent {};  // ObjectController, Count: a stack's new size

// The puzzle of piling things up, wherever one likes. What lands on a pile joins it; a pile goes where its lowest
// object is carried; what is taken out of the middle brings along all above it. Of several piles that it could land on,
// the one most nearly below its middle receives it. Only the lowest needs a target. The pile on it is right when it
// follows the order, or is one of the object sets, or with neither of these when it holds everything.
class DraggablesStacked : public Draggables {
 public:
  INNER_ENUM(StackDetectionType, IntersectStackBounds, IntersectTopObject, BottomTouchesTopSurface)

  Ref<ObjectsOrder> StackOrder;  // of a pile, lowest first; may be empty
  StackDetectionType stackDetectionType = StackDetectionType::IntersectStackBounds;  // what has to meet
  float TopSurfaceTouchThreshhold = 0.1f;  // units that the bottom may come below the top
  float Spacing = 0;                       // between stacked objects
  float StackPositioningTime = 0.1f;       // seconds until they lie in line
  float MaxDeltaX = 0;                     // counts on both sides of the middle instead of the pile's own width
  float StackDetectionDampening = 0;       // it joins no other if it moved less in this step; squared units
  float MinFooting = 0;  // part of its width over a pile; with less it slides into a gap there, or back to where it was
  SETTINGS(Draggables, StackOrder, stackDetectionType, TopSurfaceTouchThreshhold, Spacing, StackPositioningTime,
           MaxDeltaX, StackDetectionDampening, MinFooting)

  using Pile = std::shared_ptr<ObjectStack>;

  const std::vector<Pile>& Piles() const { return ActiveStacks; }  // of two objects and more
  bool HoldsEverythingInOnePile() const;
  virtual bool CheckStackIsSolved(const ObjectStack& pile) const;  // wherever it stands (replace)
  Pile StackOf(const DragObject& obj) const;                       // or null
  bool ObjectIsStacked(const DragObject& obj) const { return StackOf(obj) != nullptr; }
  Pile GetStackFromBaseObject(const DragObject& obj) const;  // or null
  bool IsStackBaseObject(const DragObject& obj) const { return GetStackFromBaseObject(obj) != nullptr; }
  std::vector<DragObject*> GetAllStackBaseObjects() const;
  std::vector<Pile> GetAllObjectsAsStacks() const;  // with a new one for each single object
  static Bounds GetStackBounds(const ObjectStack& pile);
  bool PointIsWithinAnyStack(Vec2 point) const;

  void OnDropObject(DragObject& dragObj) override;
  void CheckObjectsPlacement(DragObject& dragObj,
                             bool bypassSolvedCheck) override;  // what rides is placed with its base
  bool CheckSolved() override;

 protected:
  void Enabled() override;
  void PhysicsStep() override;

 private:
  struct Neighbours;

  bool IsFreeformStack() const { return !objectSets && !StackOrder; }
  const SceneObject* TargetStackBaseObj() const;  // the order's first
  void ObjectPickedUp(DragObject& obj);
  void ObjectIsMoving(DragObject& obj);
  void DeactivatePositioning(LevelInterface&) { m_doPositioning = false; }

  bool DetectStackCollisions(DragObject& movingObj);  // true when its pile has joined another, or goes back
  Bounds DetectionBox(const ObjectStack& pile) const;
  bool HasFooting(const Bounds& moving, const ObjectStack& receiving) const;
  bool FindsGap(DragObject& obj, const Bounds& moving, const std::vector<Pile>& others) const;
  static bool GoesBack(DragObject& obj);
  Pile PileBelow(const ObjectStack& moving, const std::vector<Pile>& piles) const;  // or null
  bool MayReceive(const ObjectStack& pile, const Bounds& moving) const;
  void Join(const Pile& receiving, const Pile& moving);

  std::vector<Pile> ActiveStacks;
  bool m_interactionStarted = false;  // until then, what settles at the start joins nothing
  bool m_doPositioning = true;
};
