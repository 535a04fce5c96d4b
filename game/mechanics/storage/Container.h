#pragma once
#include "game/objects/DragObject.h"

class ContainableObject;
class IContainerLid;

// A box, a cup, a tray: its contents drop in, settle in its slots and travel with it.
class Container : public DragObject {
 public:
  INNER_ENUM(ContainmentPlacementType, RestOnFloor, HangOnPivot)            // what of a content meets its slot
  INNER_ENUM(SortLayer, Behind, InFront, UseSlotZ, Ordered, OrderReversed)  // how contents are drawn
  struct ContainerMediumBouyancy {  // a content that has settled bobs, each time half as far
    bool rotation = false;          // turning, not up and down
    int bobCount = 0;
    float bobDist = 0;  // units or degrees, at first
    float bobTime = 0;  // seconds for each
    RECORD(rotation, bobCount, bobDist, bobTime)
  };
  struct ContainedObject {
    int slotIndex = 0;  // in ContentTargetStates
    Ref<ContainableObject> obj;
    TweenId glide = 0;
  };

  Ref<IContainerLid> Lid;  // without one it is always open
  ContainmentPlacementType ContainmentPlacement = ContainmentPlacementType::RestOnFloor;
  std::vector<Ref<Collider>> Colliders;   // its walls; off while it is carried
  Ref<Collider> TargetPlacementCollider;  // what touches this goes in; off while it is full
  Ref<SceneObject> ContentParent;
  std::vector<Ref<SceneObject>> ContentTargetStates;  // the slots, below ContentParent
  int MaxItems = 1;                                   // 0: any number
  bool OccupySlots = false;                           // a slot holds only one
  bool CloseOnFilled = false;                         // its lid closes by itself
  bool RequireLidClosed = false;                      // for its puzzle to be solved
  SortLayer ContainedObjsSort = SortLayer::Behind;
  float FinePositionTime = 0.25f;  // seconds of the glide into a slot
  bool DoCollideSFXOnContained = true;
  bool DoPlacedSounds = false;
  bool TrackActiveTargetForContents = false;  // for slots that move
  ContainerMediumBouyancy MediumBouyancy;

  SETTINGS(DragObject, Lid, ContainmentPlacement, Colliders, TargetPlacementCollider, ContentParent,
           ContentTargetStates, MaxItems, OccupySlots, CloseOnFilled, RequireLidClosed, ContainedObjsSort,
           FinePositionTime, DoCollideSFXOnContained, DoPlacedSounds, TrackActiveTargetForContents, MediumBouyancy)

  const std::vector<ContainedObject>& ContainedObjects() const { return m_containedObjects; }  // by slot
  IContainerLid* ContainerLid() const { return Lid; }
  bool IsOpen() const;
  bool IsClosed() const { return !IsOpen(); }
  bool IsFull() const;
  bool ContainerIsObscured() const;
  bool Available() const { return IsOpen() && !IsFull() && !ContainerIsObscured(); }

  int GetAvailableSlot(const ContainableObject& content) const;             // -1 when there is none
  SceneObject* GetContainableSlot(const ContainableObject& content) const;  // null when it is not in here
  int GetContainableSlotID(const ContainableObject& content) const;         // likewise -1
  int SortOrderFor(const ContainableObject& content) const;                 // as ContainedObjsSort says

  // Told by the content itself, which asks for its slot first.
  void AddContent(ContainableObject& content, int slotIndex, bool positionImmediate);
  void RemoveContent(const ContainableObject& content);

  void SetSortOrderAndZDepth(int sortIndex) override;
  bool IsBox() const override { return true; }
  void SortContents();

 protected:
  void Enabled() override;
  bool DoCollisionSFX() const override { return DoCollideSFXOnContained; }

 private:
  void ContainerPickedUp(LevelObject&) { EnableCollisions(false); }  // alone, or with what it stands in
  void ContainerDropped(LevelObject&) { EnableCollisions(true); }
  void EnableCollisions(bool enabled);
  const ContainedObject* EntryOf(const ContainableObject& content) const;
  Vec3 RestingPlace(const ContainableObject& content, const SceneObject& slot) const;
  TweenId SnapContent(ContainableObject& content, int slotIndex, bool immediate);
  Routine Bouyancy(Ref<ContainableObject> content);

  std::vector<ContainedObject> m_containedObjects;
};
