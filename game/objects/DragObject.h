#pragma once
#include "engine/core/SharedList.h"
#include "game/objects/DragObjectBase.h"

class GameObjectSets;
class ITargetDelegate;

// A drag object that can be put on targets: colliders in the level that stand for a slot, a hook or a spot on a shelf.
// Its controller tells it which targets it enters and leaves, and whether it is placed; it snaps onto the best one.
class DragObject : public DragObjectBase {
 public:
  INNER_ENUM(SnapType, None, Hover, Drop, Placed)  // when it snaps: over a target, let go there, or placed
  INNER_ENUM(TargetDetectionType, Position, Area)  // by the point where it is, or the nearest in its area

  // ---- Snapping
  bool snapOnTarget = false;  // off: snapEvent counts as None
  SnapType snapEvent = SnapType::None;
  Ease snapEase = Ease::OutBack;
  float snapSpeed = 1;                      // seconds
  float snapOvershoot = 1;                  // a factor on the usual overshoot
  float maxSnapDist = 999;                  // reach of the search for an empty target
  bool snapToAllTargets = false;            // also those outside its own `targets`
  bool snapToOccupied = false;              // what is snapped but not placed does not take a target
  bool snapToEmptyOnDrop = false;           // let go, it flies to the nearest empty target
  bool snapOnCompletion = false;            // when the level is won
  bool snapObjectToSelectionPoint = false;  // its selection point, not its pivot, meets the target
  bool snapSilently = false;
  bool playCollideFXOnSnap = false;
  bool inheritTargetOrientation = false;                // turn as the target is turned
  bool trackActiveTarget = false;                       // follow a moving target while snapping
  bool unfreezeSnapOnCollision = false;                 // a contact lets it go again
  std::vector<Ref<Collider>> unfreezeCollisionObjects;  // by these only; empty: by any
  bool nestInsideTarget = false;                        // becomes a child of the target
  std::vector<Ref<Collider>> nestableTargets;           // of these only; empty: of any

  // ---- Targets
  SharedList<Ref<Collider>> targets;             // those that it may use
  std::vector<Ref<Collider>> excludedTargets;    // never detected
  Ref<ITargetDelegate> targetDelegate;           // asked before it enters a target; may be empty
  Ref<GameObjectSets> detectableTargetsByIndex;  // handed to the delegate
  TargetDetectionType targetDetectionType = TargetDetectionType::Position;
  Ref<Collider> targetDetectionArea;
  bool matchTargetsSimultaneously = false;     // it has to be on all its targets at once
  bool matchTargetOrientation = false;         // only targets turned to its rest angle
  bool matchTargetsWithSiblings = false;       // only targets of the group that its siblings use
  bool shareTargets = false;                   // it may enter a taken target
  bool disallowDetectionIfObstructed = false;  // no target that an unplaced object blocks
  float disallowOverlapThreshhold = 0;         // overlap that does not count as blocking
  bool disableTargetDetection = false;

  // ---- In a target
  bool dropOnPassiveLeaveTarget = false;  // leaving one unheld, it drops again
  bool cancelDropInTarget = false;        // no drop movement
  bool noCollideInTarget = false;
  bool constrainAllInTarget = false;  // its body is frozen

  // ---- Placed
  bool allowReplacement = false;           // it can be taken again
  bool cullActiveTargetsOnPlaced = false;  // keeps only its best target
  bool cancelDropOnPlaced = false;
  bool cancelPlacedRotation = false;
  bool doPlacedSound = false;
  bool noCollideOnPlaced = false;
  bool constrainAllOnPlaced = false;

  SETTINGS(DragObjectBase, snapOnTarget, snapEvent, snapEase, snapSpeed, snapOvershoot, maxSnapDist, snapToAllTargets,
           snapToOccupied, snapToEmptyOnDrop, snapOnCompletion, snapObjectToSelectionPoint, snapSilently,
           playCollideFXOnSnap, inheritTargetOrientation, trackActiveTarget, unfreezeSnapOnCollision,
           unfreezeCollisionObjects, nestInsideTarget, nestableTargets, targets, excludedTargets, targetDelegate,
           detectableTargetsByIndex, targetDetectionType, targetDetectionArea, matchTargetsSimultaneously,
           matchTargetOrientation, matchTargetsWithSiblings, shareTargets, disallowDetectionIfObstructed,
           disallowOverlapThreshhold, disableTargetDetection, dropOnPassiveLeaveTarget, cancelDropInTarget,
           noCollideInTarget, constrainAllInTarget, allowReplacement, cullActiveTargetsOnPlaced, cancelDropOnPlaced,
           cancelPlacedRotation, doPlacedSound, noCollideOnPlaced, constrainAllOnPlaced, activeTargets, activeSolutions)

  // ---- State, readable by all
  bool snapped = false;
  std::vector<Ref<Collider>> activeTargets;       // those that it is over; it may begin on some
  std::vector<Ref<SceneObject>> activeSolutions;  // of its controller, that these belong to
  bool isMisfit = false;  // its controller: it can't stay there, or all have a place, and it alone stands out

  bool SitsWell() const override { return Placed() && !isMisfit; }
  bool HasPlace() const override { return Placed() || InsideTarget(); }
  bool InsideTarget() const { return !activeTargets.empty(); }
  Collider* ActiveTarget() { return SortActiveTargets(); }  // the best one, or none
  Collider* SortActiveTargets();
  bool HasSolution() const { return !activeSolutions.empty() || AllowSolutionless(); }
  bool IsSnapping() const override { return TheTweens.IsRunning(snapMoveTween); }
  bool SnapsWhenLetGo() const { return snapEvent == SnapType::Hover || snapEvent == SnapType::Drop; }
  bool AllTargetsMatched() const;
  Collider* ClosestActiveTargetInArea() const;
  bool isBeingMoved() const override { return DragObjectBase::isBeingMoved() || IsSnapping(); }
  bool DoCancelDrop() const override;
  bool SnapSoundsLikeCollision() const override { return snapped && playCollideFXOnSnap; }

  // ---- Hooks of the mechanics
  virtual bool CanPlace() const;                            // now, as far as the object itself is concerned (extend)
  virtual bool AllowSolutionless() const { return false; }  // it can be placed without a solution (replace)

  void SetTargets(SharedList<Ref<Collider>> newTargets);
  void FlushTargets();
  void DisableTargetsDetection(bool disableDetection, bool flushTargets);
  void AddActiveTarget(Collider& target);
  void RemoveActiveTarget(Collider& target);
  void ObjectEnteredTarget(Collider& target);  // told by its controller
  void ObjectExitedTarget(Collider* target);   // none: it looks which of them it has left
  void Snap() { Snap(ActiveTarget(), false); }
  void Snap(Collider* target, bool mute);
  void Snap(Vec2 snapTo, bool mute);
  void CancelSnap();
  void MoveBelow(SceneObject& parent);  // also on its way to its place
  Vec3 PlaceOn(Vec3 point);             // where it comes to lie, snapped there
  void SlideTo(Vec3 place, Caller by = Caller::current()) override;
  void DoNestInsideTarget(Collider* target);  // none: back to where it belongs
  void CullActiveTargetsOnPlaced();

 protected:
  void Started() override;
  void Enabled() override;
  void ContactBegin(const Contact& contact) override;
  void DropRandomTilt() override;
  bool TrySortSubrenderer(SpriteRenderer& subrenderer) override;
  void DoCollisionZone() override;
  void OnPickup() override;
  bool OnDrop() override;
  virtual void OnPlaced() {}  // by its controller, before it settles (replace)

  void FallOff(bool doDropSfx) override;

  TweenId snapMoveTween = 0, snapRotateTween = 0, placedRotateTween = 0;

 private:
  void ObjectPlaced(GameEventData& data);
  void DependencyPlaced(DragObject& placed);
  void DependencyUnplaced(DragObject&);
  void CheckTargetStateOnIndexChange(GameEventData& data);
  void EnterTarget(Collider& target);
  void LeaveTarget();
  void MoveOntoTarget(bool mute);
  TweenId TurnLikeTarget(float seconds, TweenOptions options);
  void SnapComplete();
  bool SitsOnTarget();
  void Settle(int sortIndex);
  void Straighten();
  void PlacedComplete();
  bool IsOwnPart(const Collider& target) const;

  bool m_isFixed = false;  // placed for good: it has ceased to take input
};
