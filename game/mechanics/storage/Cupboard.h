#pragma once
#include "game/objects/ITargetDelegate.h"
#include "game/objects/ObjectController.h"

class Collider;
class CupboardCompartment;
class DragObjectBase;
struct GameEventData;

// A piece of furniture with compartments. It knows what lies in which, lets things stand on its shelves, and keeps them
// from targets behind closed doors. It judges nothing: a level's other controllers do that.
class Cupboard : public ObjectController, public ITargetDelegate {
 public:
  static constexpr int startOrder = 1;                // after its things, which record where they belong
  INNER_ENUM(DetectionType, Overlap, ShelfCollision)  // also by touching a shelf

  std::vector<Ref<DragObjectBase>> CupboardObjects;  // what it looks after
  std::vector<Ref<Collider>> Shelves;                // of all compartments
  std::vector<Ref<Collider>> Walls;
  std::vector<Ref<CupboardCompartment>> Compartments;
  DetectionType detectionType = DetectionType::Overlap;
  bool DoPassiveDetection = true;               // also for what slides or falls
  bool ObjectsIgnoreNarrowShelves = false;      // what is wider than a shelf goes through it
  bool AllowOneDoorAtATime = false;             // no door moves while another one does
  bool AlwaysDetectTargetsIfContained = false;  // what lies behind a closed door still has its targets there

  SETTINGS(ObjectController, CupboardObjects, Shelves, Walls, Compartments, detectionType, DoPassiveDetection,
           ObjectsIgnoreNarrowShelves, AllowOneDoorAtATime, AlwaysDetectTargetsIfContained)

  CupboardCompartment* ActiveDoor() const;  // whose door is moving by itself; null for none
  bool DoorIsActive() const { return ActiveDoor(); }
  bool DoorCanChangeState() const { return !AllowOneDoorAtATime || !DoorIsActive(); }

  // ---- Null when there is none
  CupboardCompartment* CurrentObjectCompartment(const DragObjectBase& object) const;
  CupboardCompartment* GetOverlappedCompartment(const DragObjectBase& object) const;
  CupboardCompartment* GetCompartmentFromShelf(const Collider* shelf) const;
  CupboardCompartment* GetCompartmentFromTarget(const Collider& target) const;

  bool ObjectIsWithinCupboard(const DragObjectBase& object) const;
  virtual bool SticksOut(const DragObjectBase& object, const CupboardCompartment& compartment) const;  // of its front
  bool ObjectFitsOnCompartmentShelf(const DragObjectBase& object, const CupboardCompartment* compartment) const;
  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups = nullptr) override;
  virtual void StruckByDoor(LevelObject& object);  // it rocks, so that all see what was in the way (extend)
  void CheckPutObjectInCupboard(DragObjectBase& object, CupboardCompartment* compartment = nullptr);
  void SetCollidableShelves(DragObjectBase& object);  // it stands on what lies below it, beside what stands there

 protected:
  void Started() override;
  void Enabled() override;

  virtual void ObjectPickedUp(DragObjectBase& object);  // one of its things was (extend)
  virtual void ObjectDropped(DragObjectBase& object);   // (extend)

 private:
  template <class Rule> CupboardCompartment* FirstCompartment(Rule rule) const;
  CupboardCompartment* GetCandidateCompartmentForObject(DragObjectBase& object) const;
  bool TryAddObjectToCompartment(const DragObjectBase& object, const CupboardCompartment* compartment) const;
  bool CollidesWithShelf(const DragObjectBase& object, const Collider& shelf) const;
  void SetupCupboards(DragObjectBase& object);

  void ObjectIsMoving(DragObjectBase& object);
  void ObjectCollidedWithSurface(DragObjectBase& object, GameEventData& data);
  void CupboardStateChange(CupboardCompartment&);
};
