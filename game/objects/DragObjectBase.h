#pragma once
#include <optional>
#include <source_location>

#include "engine/core/Ease.h"
#include "engine/core/Layers.h"
#include "engine/core/Tweens.h"
#include "game/objects/DragAxis.h"
#include "game/objects/DropMovement.h"
#include "game/objects/LevelObject.h"
#include "game/objects/LooseBodyCare.h"

class RigidbodyState;
class Sprite;
class SortingGroup;
enum class SortingLayer;

// What the player picks up, carries and lets go: every book, pencil, jar and lid. While held it follows the cursor in
// each physics step; let go, it falls, floats, bounces or is left to physics.
//
// Most mechanics derive from it. An override calls its base where (extend) stands, and need not where (replace) does.
class DragObjectBase : public LevelObject {
 public:
  INNER_ENUM(SortingLayer, None, Default, Foreground, Background)
  INNER_ENUM(DropType, None, Fall, Float, Bounce, Physics)
  INNER_ENUM(BoundsConfinementType, Collider, Point)  // what must stay inside the drag bounds

  // ---- Holding
  Vec2 pickupOffset;  // where the hand takes it, from its pivot
  DragAxis lockAxis = DragAxis::None;
  DragAxis stackAxis = DragAxis::None;     // for quick selection along an axis
  bool overrideRigidbodyMovement = false;  // follow the cursor directly, also with a live body
  bool placeInHand = true;                 // ease towards pickupOffset when the turn leaves the cursor outside
  bool useGrabOffset = true;               // off: it does not follow by itself
  std::vector<float> pickupAngles = {0};   // degrees that it turns to when picked up, one after the other
  bool pickupToNearestAngle = false;       // the nearest of them instead of the next
  float pickupTiltSpeed = 0.25f;           // seconds; 0 for no turn
  bool pickupTiltRandom = true;
  bool applyRandomTiltOnOrient = false;
  bool useRendererAsPickupPivot = false;
  float pickupGrowScale = 0.1f;  // how much its picture grows while held
  float liftAmount = 0;          // units that it rises when picked up
  float liftSpeed = 0.01f;       // seconds

  // ---- Bounds and masks
  Ref<Collider> dragBounds;  // where it may be dragged; may be empty
  BoundsConfinementType dragBoundConfinement = BoundsConfinementType::Collider;
  bool constrainBoundsOnscreen = false;  // without drag bounds, keep it in view
  bool allowOffscreen = false;           // it may rest near or beyond the edges of the view
  float minimumDistanceFromScreenEdge = 0;
  LayerName offscreenLayer = "NoCollideOnPlaced";  // while it comes back from off screen
  bool maskInsideAreas = false;
  std::vector<Ref<Collider>> maskableAreas;  // in which sprite masks cut it
  bool maskOnlyWhenChildOfMask = false;
  bool maskWhenPlaced = false;

  // ---- Sorting
  LayerName originLayer;                            // collision layer when let go; the collider's own when left empty
  LayerName PickupLayer = "IsBeingHeld";            // collision layer while held; unchanged when empty
  SortingLayer sendToSort = SortingLayer::Default;  // of a loose object; None keeps its own
  int sendToSortOrder = 0;
  bool DontModifySortingOrder = false;
  bool DontModifySortOnPlaced = false;
  bool SendBackOnDrop = false;
  bool childrenAppearAbove = false;

  // ---- Letting go
  DropType dropType = DropType::None;  // a bounce ends on the next "Surface", or on that trigger where it is let go
  float dropSpeed = 0.5f;              // seconds
  Ease fallEaseType = Ease::InSine;
  bool normalizeDrop = false;  // a bounce from higher up takes longer
  float bounceAmount = 1;
  bool persistTilt = false;                  // a bounce does not straighten it
  float floatSpeed = 1, floatVariation = 1;  // seconds and units of the sway
  bool removeTilt = false;                   // back to its pickup angle
  bool dropTiltRandom = false;
  bool useRendererAsDropPivot = false;
  bool disableTiltInTargets = false;
  float dropTiltSpeed = 0.1f;      // seconds
  bool preventObjOverlap = false;  // it moves out of others
  bool excludeChildrenFromOverlap = false;
  Ref<SortingGroup> overlapsSortingGroup;  // only what lies in a group of the same order counts
  bool doAntiJitter = false;
  bool attemptFitInSmallSpace = false;
  bool returnToPickupPosOnFailure = false;
  float fitFailureReturnSpeed = 0.2f;  // seconds
  bool freezeRotationOnDrop = false;
  std::vector<Ref<SceneObject>> resetPoints;  // where it comes back when it was flung away

  // ---- Zones
  bool detectZones = false;
  std::vector<Ref<Collider>> orientationZones;    // turn it to their own angle
  std::vector<Ref<Collider>> noCollideZones;      // in which it soon stops colliding
  std::vector<Ref<Collider>> externalLogicZones;  // only tracked
  float noCollideZoneTimeout = 0.15f;             // seconds

  SETTINGS(LevelObject, pickupOffset, lockAxis, stackAxis, overrideRigidbodyMovement, placeInHand, useGrabOffset,
           pickupAngles, pickupToNearestAngle, pickupTiltSpeed, pickupTiltRandom, applyRandomTiltOnOrient,
           useRendererAsPickupPivot, pickupGrowScale, liftAmount, liftSpeed, dragBounds, dragBoundConfinement,
           constrainBoundsOnscreen, allowOffscreen, minimumDistanceFromScreenEdge, offscreenLayer, maskInsideAreas,
           maskableAreas, maskOnlyWhenChildOfMask, maskWhenPlaced, originLayer, PickupLayer, sendToSort,
           sendToSortOrder, DontModifySortingOrder, DontModifySortOnPlaced, SendBackOnDrop, childrenAppearAbove,
           dropType, dropSpeed, fallEaseType, normalizeDrop, bounceAmount, persistTilt, floatSpeed, floatVariation,
           removeTilt, dropTiltRandom, useRendererAsDropPivot, disableTiltInTargets, dropTiltSpeed, preventObjOverlap,
           excludeChildrenFromOverlap, overlapsSortingGroup, doAntiJitter, attemptFitInSmallSpace,
           returnToPickupPosOnFailure, fitFailureReturnSpeed, freezeRotationOnDrop, resetPoints, detectZones,
           orientationZones, noCollideZones, externalLogicZones, noCollideZoneTimeout)

  // ---- State, readable by all
  bool isBeingHeld = false;        // by the cursor
  bool isActive = false;           // the held object follows the cursor
  bool wasInteractedWith = false;  // picked up at least once
  bool isDropping = false;
  Vec3 objectPos;                          // held: where it is driven to; loose: where it is
  Vec2 offsetPos;                          // cursor minus object
  float objectRot = 0;                     // the angle that it turns to while held: its rest angle
  std::vector<Ref<Collider>> activeZones;  // in the order of entering
  std::optional<Vec2> DragDelta;           // the cursor's movement in this physics step, only while held

  Asset<Sprite> initialSprite;  // as created
  ::SortingLayer initialSortingLayer{};
  int initialSortOrder = 0;
  float initialLiftAmount = 0;
  bool initialAllowOffscreen = false;
  Vec3 initialObjectPos;  // at the grab
  float initialObjectRot = 0;
  Vec2 mousePos, initialMousePos, prevMousePos;
  Vec3 originObjectPos, originObjectScale, originRendererPos;  // at Init
  float originObjectRot = 0, originRendererRot = 0;
  Color originRendererColor;
  Vec2 originSize, colliderCenterOffset;
  Ref<SceneObject> originParent;
  DropType initialDropType = DropType::None;
  DragAxis initialLockAxis = DragAxis::None;
  std::shared_ptr<RigidbodyState> initialRigidbodyState;

  virtual bool isBeingMoved() const;  // (extend)
  bool IsAtRest() const override { return !isBeingHeld && !isBeingMoved() && !IsSliding(); }
  bool isPassive() const { return isBeingMoved() && !isBeingHeld; }            // it moves on its own
  Vec2 CarriedBy() const;                                                      // the hand, in this physics step
  Vec2 positionDelta() const;                                                  // since the last physics step
  float speed() const { return Vec2::Dot(positionDelta(), positionDelta()); }  // the square of that
  bool positionChanged() const { return speed() > 0; }
  SceneObject& TiltPivotObj() const;  // what turns: the object, or only its picture

  // ---- Being picked up and carried
  virtual void Init();  // records where and how it is at first; once, at the latest when it starts (extend)
  void OnObjectClicked(DragObjectBase* dragObj, bool doPickupSfx);  // the hand takes it, if it is this one
  void SetInitialTransforms();                                      // records where a grab begins
  void PickupObject(bool bypassEvent);                              // also anew within one grab, after a snap
  void PickupRotation(bool cancelRandomTilt);
  static float RandomTilt();
  float GetPickupAngle() const;
  void OnObjectReleased(bool doDropSfx);
  void UpdateObjectPosition();  // objectPos, from the hand
  Rect GetDragBounds() const;   // for its position
  Vec3 WithinBounds(Vec3 place) const;
  void SetLockAxis(DragAxis axis) { lockAxis = axis; }
  void SetDragBounds(Collider* bounds);
  void SetAllowOffscreen(bool doAllow) { allowOffscreen = doAllow; }
  void ResetAllowOffscreen() { allowOffscreen = initialAllowOffscreen; }
  void SetInteractable(bool interactable) override;      // off: what is held drops (extend)
  virtual bool HoldsFast() const { return !grabbable; }  // pulled at, it stays where it is (replace)
  virtual bool IsBox() const { return false; }           // others lie in it, and fall through its own floor (replace)
  void DependencyIsActive();                             // tells that its dependencies move

  // ---- How high it is drawn
  virtual void SetSortOrderAndZDepth(int sortIndex);  // 0: sendToSortOrder, unless it is held (replace)
  void SetDependentRenderersSort(int sortIndex, ::SortingLayer layer);
  void SetSubrendererSort(int sortIndex, ::SortingLayer layer);
  void SetChildRenderersAbove(int sortIndex, ::SortingLayer layer);
  void ResetSort();  // as created
  void SetVisible(bool visible);

  // ---- Being let go
  virtual void DropObject(bool doDropSfx);             // by the hand, or when it loses its hold (extend)
  virtual void DropRandomTilt();                       // turns what is let go unplaced (replace)
  virtual bool DoCancelDrop() const { return false; }  // what is placed doesn't move on (replace)
  void DropCompleted();
  void CancelDrop();  // it stays where it is
  void SetDropType(DropType type) { dropType = type; }
  void TouchGround();  // in a bounce: the first time is heard
  TweenId RotateObject(SceneObject& rotateObj, float rotateTo, float rotateSpeed, Ease ease,
                       Callback<DragObjectBase&> onObjectRotated = {});
  void MoveObjectToPosition(Vec3 moveTo, float moveSpeed, Ease ease, bool moveRenderer = false,
                            Callback<DragObjectBase&> onObjectPositioned = {}, DragAxis moveAxis = DragAxis::None);
  void CancelMoveToPosition() { TheTweens.Cancel(moveToTween); }
  bool IsMovedToPosition() const { return TheTweens.IsRunning(moveToTween); }
  // Past all that would catch it, to be let go there: so a thing refuses to lie where it was put. The log tells by
  // whom.
  using Caller = std::source_location;
  virtual void SlideTo(Vec3 place, Caller by = Caller::current());  // (extend)
  void SlideInFrontTo(Vec3 place, Caller by = Caller::current());   // as if the hand laid it there
  // Back to where it was taken or, if that lies in it, to where it first lay.
  void SlideOutOf(const Collider& area, Caller by = Caller::current());
  bool IsSliding() const { return TheTweens.IsRunning(m_slideTween); }
  virtual bool IsSnapping() const { return false; }  // it is drawn to its place (replace)
  void ShakeObject(bool doShake);
  std::vector<Collider*> GetOverlaps(LayerMask layerMask) const;
  std::vector<Collider*> GetObjectOverlaps() const;

  // ---- Its body
  void SetCollisionLayer(LayerName layer);
  void SetCollisionLayer(int layer);
  void ResetCollisionLayer();  // to originLayer
  void FreezeRigidbody(bool doFreeze, bool freezeRotationOnly);
  void ResetRigidbody();                       // its first settings, at rest where it is
  bool IsFrozen() const;                       // its body may not move as it could at first
  void SetRigidbodySimulated(bool simulated);  // with its collider
  void SetObjectPhysicsActive(bool active);    // and frozen while it is not
  void RemoveAngularForces();
  void DestroyRigidbody();

  // ---- Zones and masks
  void DetectZones();
  bool InsideOrientationZone() const;
  virtual bool InsideNoCollideZone() const;  // (replace)
  virtual void DoCollisionZone();            // it lies in one of noCollideZones (replace)
  void SetMaskVisibility();
  Collider* InsideMaskableArea() const;  // or null

 protected:
  // ---- What happens to it
  void Created() override;
  void Started() override;
  void Enabled() override;
  void Disabled() override;
  void PhysicsStep() override;
  void ContactBegin(const Contact& contact) override;
  void ContactEnd(const Contact& contact) override;
  virtual void ObjectClicked(GameEventData& details);   // anything was: it tests whether it is meant (extend)
  virtual void ObjectReleased(GameEventData& details);  // (extend)

  // ---- Hooks of the mechanics
  virtual void OnPickup() {}      // before the hand turns, lifts and sorts it (extend)
  virtual void OnLatePickup() {}  // after that (replace)
  virtual void OnHeld() {}        // in each physics step in the hand, once it has followed (replace)
  virtual void OnMove() {}        // in each physics step in which it moved, held or not (replace)
  virtual bool OnDrop() { return dropType != DropType::None; }  // judged by its controller, may it move on? (extend)
  virtual void OnLateDrop() {}                                  // it is let go, and may have begun to move (replace)
  virtual void OnDropComplete() {}               // it has come to rest, or was caught on its way (replace)
  virtual void OnSurfaceCollision(Collider&) {}  // on a contact with the layer "Surface" (replace)

  virtual bool playDragSound() const;                                // while it slides in the hand (replace)
  virtual bool DoCollisionSFX() const { return true; }               // when it touches something (replace)
  virtual bool TrySortSubrenderer(SpriteRenderer&) { return true; }  // whether that one follows its order (extend)

  Vec3 prevTransformPos;
  bool m_isInitialized = false;
  TweenId pickupRotateTween = 0;
  DropMovement m_drop{*this};

  // Whatever settling has taken from it comes back: it lies where others lie, and the player can take it again.
  virtual void FallOff(bool doDropSfx);  // (extend)

 private:
  ::SortingLayer LooseSortingLayer() const;
  void CatInteraction(GameEventData& details);
  Routine PlaceInHand();
  void MoveToCursor();
  void DoDropTweens();
  void StartShaking();
  void ReadyToCollideLater();
  void DoOrientationZone(const Collider& zone, bool didEnterZone);
  void DoMask(bool doMask);

  LooseBodyCare m_care{*this};
  Vec3 prevObjectPos;
  int pickupAngleIndex = 0;
  float m_lift = 0;  // above the hand, already in offsetPos
  TweenId pickupLiftTween = 0, pickupScaleTween = 0, moveToTween = 0, shakeTween = 0, m_slideTween = 0,
          collisionZoneTimeout = 0;
  Routine m_placingInHand;
  bool m_readyToCollide = false;
  std::vector<Ref<Collider>> m_detectionZones;  // of all kinds, as first needed
};
