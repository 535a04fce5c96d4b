#pragma once
#include "engine/audio/AudioClip.h"
#include "game/events/GameEvents.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObjectController.h"

class Beckons;

struct GameEvent_ObjectDrawerChanged : LevelObject_GameEvent {};  // with Drawer, or none when it left

// Slides along its track and carries what lies in it. Its DrawerController says whether the player pulls or clicks it;
// other puzzles can open, shut and unlock it. Its collider is its handle.
class Drawer : public DragObject {
 public:
  INNER_ENUM(DrawerState, Closed, Open, Locked, Inaccessible, None)  // None: it stands anywhere
  INNER_ENUM(DrawerTriggerEvent, None, ControllerSolved, ObjectPlaced)

  DrawerState StartState = DrawerState::Closed;

  // ---- Its track. The ends lie beside the drawer in the tree; without them it never moves by itself.
  Ref<SceneObject> FullyClosedPosition, FullyOpenPosition;
  float OpenSpeed = 1, CloseSpeed = 1;  // seconds
  Ease OpenEasing = Ease::InOutCubic, CloseEasing = Ease::InOutCubic;
  float OpenOvershoot = 1, CloseOvershoot = 1;
  float SufficientlyOpenThreshhold = 0;  // a pulled one counts as open beyond this part of its way
  std::vector<Asset<AudioClip>> DrawerOpenSFX, DrawerCloseSFX;

  // ---- What lies in it
  Ref<Collider> FloorCollider;                       // its inside
  std::vector<Ref<Collider>> WallColliders;          // hold its contents, and let everything else through
  std::vector<Ref<Collider>> ExternalOnlyColliders;  // the other way round
  Ref<SceneObject> ObjectsContainer;                 // the contents' parent
  std::vector<Ref<LevelObject>> ContainedObjects;    // content lists those that begin in it
  bool KeepObjectsOnFloor = false;                   // what its movement throws off comes back
  bool CollideWithLooseObjectsOnDrop = false;        // let go, it lies in the way of what is in no drawer
  std::vector<Ref<Drawer>> SubDrawers;               // an open one that slides another way keeps it from closing
  bool HideSubdrawers = false;                       // while it isn't open

  // ---- What moves it besides the player
  std::vector<ObjectController::SolutionDetails> OpenOnSolvedControllers, CloseOnSolvedControllers;
  DrawerTriggerEvent UnlockEvent = DrawerTriggerEvent::None;  // then the locked drawer opens
  float UnlockDelay = 0;                                      // seconds later
  std::vector<Ref<ObjectController>> UnlockOnSolvedControllers;
  std::vector<Ref<SceneObject>> UnlockOnPlacedObjects;
  DrawerTriggerEvent LockEvent = DrawerTriggerEvent::None;  // then the open drawer closes
  std::vector<Ref<ObjectController>> LockOnSolvedControllers;
  std::vector<Ref<SceneObject>> LockOnPlacedObjects;

  // ---- Its handle
  bool IsSecretCompartment = false;            // while it is locked, the handle is hidden inside
  float LockedBumpAmount = 0.1f;               // units by which the locked drawer gives way to a click
  float LockedBumpTime = 0.1f;                 // seconds
  std::vector<Ref<Beckons>> objectors;         // who then tell why it is locked
  bool DisableHandleWhenObjectBehind = false;  // a press there takes the other object

  SETTINGS(DragObject, StartState, FullyClosedPosition, FullyOpenPosition, OpenSpeed, CloseSpeed, OpenEasing,
           CloseEasing, OpenOvershoot, CloseOvershoot, SufficientlyOpenThreshhold, DrawerOpenSFX, DrawerCloseSFX,
           FloorCollider, WallColliders, ExternalOnlyColliders, ObjectsContainer, ContainedObjects, KeepObjectsOnFloor,
           CollideWithLooseObjectsOnDrop, SubDrawers, HideSubdrawers, OpenOnSolvedControllers, CloseOnSolvedControllers,
           UnlockEvent, UnlockDelay, UnlockOnSolvedControllers, UnlockOnPlacedObjects, LockEvent,
           LockOnSolvedControllers, LockOnPlacedObjects, IsSecretCompartment, LockedBumpAmount, LockedBumpTime,
           objectors, DisableHandleWhenObjectBehind)
  OPERATIONS(DragObject, SlideShut)

  // ---- Its state changes at once, and the drawer follows. Requests are refused while it moves, and `onComplete` is
  // then never called.
  void OpenDrawer(Callback<> onComplete = {}) { SetDrawerState(DrawerState::Open, true, onComplete); }
  void CloseDrawer(Callback<> onComplete = {}) { SetDrawerState(DrawerState::Closed, true, onComplete); }
  void SlideShut() { CloseDrawer(); }  // called by animations
  void LockDrawer(Callback<> onComplete = {}) { SetDrawerState(DrawerState::Locked, true, onComplete); }
  void SetDrawerState(DrawerState state, bool moveDrawerToState, Callback<> onComplete = {});
  void SetDrawerStartState();
  void Jolt();  // as a locked one answers a click

  DrawerState CurrentState() const { return m_currentState; }
  bool Open() const { return m_currentState == DrawerState::Open; }
  bool Closed() const { return m_currentState == DrawerState::Closed; }
  bool Locked() const { return m_currentState == DrawerState::Locked; }
  bool Inaccessible() const { return m_currentState == DrawerState::Inaccessible; }
  bool IsTransitioning() const { return TheTweens.IsRunning(m_move); }  // by itself
  bool Closing() const { return Closed() && IsTransitioning(); }
  bool Shut() const { return Closed() || Locked() || Inaccessible() || IsTransitioning(); }
  bool IsMoving() const { return isBeingHeld || isBeingMoved() || IsTransitioning(); }
  bool IsSlidingDrawer() const { return FullyClosedPosition && FullyOpenPosition; }
  virtual float NormalizedDrawerPosition() const;  // 0: closed, 1: open
  void SetNormalizedDrawerPosition(float part);
  virtual bool CalculateManualIsDrawerOpen() const;  // for one that the player pulls: by its place

  // ---- Told by its controller
  bool ContainsObject(const LevelObject* levelObject) const;
  virtual void AddObject(LevelObject& added);
  virtual void RemoveObject(LevelObject& removed);
  void IgnoreDrawerCollisions(const LevelObject& other, bool ignoreWalls, bool ignoreFloor);
  virtual void SetContainedObjectsInteractable();  // closed, it keeps them from the hand

  void Init() override;

 protected:
  void Enabled() override;
  void PhysicsStep() override;
  void ObjectClicked(GameEventData& details) override;
  void OnHeld() override;

 private:
  Vec3 EndOfTrack() const;  // of its state, below its parent
  void MoveToState(Callback<> onComplete = {});
  void Slide(Vec3 to, float seconds, TweenOptions options, std::function<void()> onComplete);
  void MoveCompleted();

  void ShowSubDrawers(bool visible);
  const Drawer* SubDrawerInTheWay() const;
  void BounceOff(const Drawer& obstacle);

  void LetContentsRest();
  void WakeContent(LevelObject& content);
  void BringContentsBack();

  void SetHandleState(bool enabled, bool immediate);
  void ShowHideHandle(bool hide, bool immediate);
  void GrabObjectBehindHandle(GameEventData& data);
  void ReleasedObjectBehindHandle(GameEventData& data);

  void SomethingSolved(GameEventData& data);
  void SomethingPlaced(GameEventData& data);
  void TurnKey(DrawerTriggerEvent trigger, bool opens, bool closes);

  DrawerState m_currentState = DrawerState::Closed;
  TweenId m_move = 0, m_jolt = 0;
  bool m_isHandleHidden = false;
  std::vector<Ref<LevelObject>> m_untouchable;  // those that it has taken input from, while it is closed
  struct Resting {                              // and what it has taken from each while it moves
    Ref<LevelObject> content;
    bool fell = false, wasSimulated = false, saw = false;
  };
  std::vector<Resting> m_resting;
};
