#pragma once
#include <optional>

#include "engine/audio/AudioClip.h"
#include "engine/maths/Geometry.h"
#include "game/mechanics/storage/AnimScrubObject.h"

class Cupboard;
class DragObjectBase;
class SortingGroup;
enum class DragAxis;
enum class SortingLayer;

// A shelf or a cubby of a cupboard, with or without a door. The door is the handle of a track from closed to open: a
// click or a pull moves it. It doesn't close on what sticks out, but knocks against it and swings open again. Behind a
// closed door nothing can be touched.
class CupboardCompartment : public AnimScrubObject {
 public:
  INNER_ENUM(DoorState, None, Open, Closed, Locked)       // None begins as Open
  INNER_ENUM(OpenCloseType, Default, Drag, Toggle, Auto)  // by click or pull, by pull, by click, by others alone
  INNER_ENUM(DoorSwingType, Left, Right)
  struct Obstruction {  // what keeps the door from closing
    enum class Severity { Average, Minor, Major };
    struct Details {
      Bounds bounds;
      float normal = 0;  // where on its track the door meets it
      Severity severity = Severity::Average;
    };
    std::vector<LevelObject*> obstructingObjects;
    Details details;
  };

  Ref<Collider> Inside;  // its contents become children of this, and are drawn in the sorting group there
  std::vector<Ref<Collider>> Shelves;
  std::vector<Ref<Collider>> NestedTargets;                  // targets that lie in it
  std::vector<Ref<CupboardCompartment>> ParentCompartments;  // those around it: it is open only when they are
  Ref<SpriteRenderer> doorRenderer;                          // the compartment's own when left empty
  DoorState CurrentState = DoorState::None;
  bool CompartmentDoor = false;  // it has a door
  OpenCloseType InteractionType = OpenCloseType::Default;
  DoorSwingType DoorSwingDirection = DoorSwingType::Left;  // the side of a thing that the closing door meets
  float DoorSpeed = 1;                                     // seconds
  Ease DoorEase = Ease::OutBounce;
  float DoorOvershoot = 1;
  Ease ObstructedEase = Ease::OutSine;
  Vec2 ObstructedDoorRange{0, 1};                     // where on its track things may stop it
  std::vector<Ref<DragObjectBase>> ContainedObjects;  // those that it begins with may be listed
  std::vector<Ref<DragObjectBase>> IgnoreObjects;     // never taken in
  std::vector<Asset<AudioClip>> OpenSFX, CloseSFX;

  SETTINGS(AnimScrubObject, Inside, Shelves, NestedTargets, ParentCompartments, doorRenderer, CurrentState,
           CompartmentDoor, InteractionType, DoorSwingDirection, DoorSpeed, DoorEase, DoorOvershoot, ObstructedEase,
           ObstructedDoorRange, ContainedObjects, IgnoreObjects, OpenSFX, CloseSFX)

  virtual void Init(::Cupboard& cupboard);  // by its cupboard, as that starts

  // ---- Its door
  DragObject* Door() const { return objectToReference; }
  SpriteRenderer* DoorRenderer() const;
  bool HasDoor() const;
  bool Open() const;
  bool Closed() const { return !Open(); }
  bool IsAutoScrubType() const;    // it moves by itself, never with the hand
  bool IsTransitioning() const;    // likewise, now
  Bounds DoorSwingBounds() const;  // from closed to open
  void SetState(DoorState state, bool moveDoorToCurrentState);
  void ToggleDoorState();
  void MoveDoorToCurrentState(bool immediate, Callback<> onComplete = {});
  bool TryChangeState(DoorState requestedState);  // asks the three rules: its own state, the other doors, obstructions
  virtual bool StateIsUnobstructed(DoorState requestedState);  // if not, the door shows it
  virtual void DoorMoveComplete();

  // ---- What keeps it open
  std::optional<Obstruction> GetObstruction() const;
  bool IsObstructingObject(const DragObjectBase& object) const;  // it lies in here, and sticks out
  bool ObjectObstructsDoor(const DragObjectBase& object) const;  // it lies where the door is
  bool DoorIsObstructed() const;

  // ---- How high it is drawn
  int CompartmentOrder() const { return m_initialSortingOrder; }
  virtual int DoorSortOrder() const { return m_initialSortingOrder + 1; }
  virtual int DoorBackgroundSortOrder() const { return DoorSortOrder() - 2; }
  virtual int DoorForegroundSortOrder() const { return 99; }
  virtual void SetObstructedDoorOrder(bool sendToBack);
  bool DoorIsInBackground() const;

  // ---- Contents
  bool ContainsObject(const DragObjectBase& object) const;
  bool IgnoreObject(const DragObjectBase& object) const;
  void AddObject(DragObjectBase& object);
  void RemoveObject(DragObjectBase& object);
  void ManageContainedColliders();  // they can be touched exactly while it is open

 protected:
  void LateUpdate() override;
  void OnScrubClick() override;
  void OnScrubbing() override;
  void OnScrubRelease() override;

 private:
  Obstruction::Details GetObstructionDetails(const Bounds& bounds) const;
  void DoDoorObstructedAction(const Obstruction& obstruction);
  TweenId Swing(float to, float seconds, Ease ease, float overshoot, Callback<> onComplete);
  void TakeDoorFromHand();
  void ResetDoorSort();
  void SetCompartmentSortLayer(bool sendToBack);

  Ref<::Cupboard> m_cupboard;
  Ref<SortingGroup> m_sortingGroup;  // of the inside
  int m_initialSortingOrder = 0;
  SortingLayer m_initialSortingLayer{};
  DragAxis m_trackAxis{};  // of the door
  TweenId doorMoveTween = 0, obstructedDoorTween = 0;
  std::vector<Ref<DragObjectBase>> m_shutIn;  // which the closed door keeps from the hand
  bool m_wasCaught = false;                   // the hand has taken the door while it was moving
  bool m_isTakenFromHand = false;
};
