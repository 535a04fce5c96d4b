/*
 * Keeps account of which compartment each thing lies in, and sets from that what the thing may
 * collide with. Events of the things and of the compartments drive it: a thing is first moved from
 * one compartment's list to another's, and then its collisions are worked out from those lists, so
 * the order of these two steps matters. The lists themselves are held by the compartments; here
 * they are looked up by asking one compartment after the other.
 */
#include "game/mechanics/storage/Cupboard.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/physics/Contact.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "game/mechanics/storage/IContainerLid.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(Cupboard)

void Cupboard::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(CupboardObjects, this, &Cupboard::ObjectPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(CupboardObjects, this, &Cupboard::ObjectIsMoving);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(CupboardObjects, this, &Cupboard::ObjectDropped);
  GameEventManager::ListenToOwn<GameEvent_ObjectContainmentChanged>(CupboardObjects, this,
                                                                    &Cupboard::SetCollidableShelves);
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(Compartments, this, &Cupboard::CupboardStateChange);
  if (detectionType == DetectionType::ShelfCollision)
    GameEventManager::ListenToOwn<GameEvent_ObjectSurfaceCollision>(CupboardObjects, this,
                                                                    &Cupboard::ObjectCollidedWithSurface);
}

void Cupboard::Started() {
  // Compartments come first: Init gives a state to those that have none, and SetupCupboards asks
  // for it with Open().
  for (CupboardCompartment* compartment : Compartments)
    if (compartment) compartment->Init(*this);
  for (DragObjectBase* object : CupboardObjects)
    if (object) SetupCupboards(*object);
}

void Cupboard::SetupCupboards(DragObjectBase& object) {
  // What a compartment already lists keeps its place even behind a closed door; what merely
  // overlaps one is taken in only if that is open. AddObject is called for both, since it also
  // hangs a listed thing under the inside.
  CupboardCompartment* home = CurrentObjectCompartment(object);
  if (!home) home = GetOverlappedCompartment(object);
  if (home && (home->Open() || home->ContainsObject(object))) home->AddObject(object);
  for (CupboardCompartment* compartment : Compartments) {
    if (!compartment || !compartment->CompartmentDoor) continue;
    // One component serves all doors: it is looked up before it is added, so a second compartment
    // with a door becomes another obscurer on the same one.
    auto* obscured = object.object().Get<ObscureCollider>();
    if (!obscured) obscured = object.object().Add<ObscureCollider>();
    obscured->AddObscurer(compartment->collider);
  }
  SetCollidableShelves(object);
}

// ---- Which compartment it is about

template <class Rule> CupboardCompartment* Cupboard::FirstCompartment(Rule rule) const {
  // The first match wins, so where two compartments overlap, their order in the list decides.
  for (CupboardCompartment* compartment : Compartments)
    if (compartment && rule(*compartment)) return compartment;
  return nullptr;
}

CupboardCompartment* Cupboard::ActiveDoor() const {
  return FirstCompartment([](const CupboardCompartment& compartment) { return compartment.IsTransitioning(); });
}

CupboardCompartment* Cupboard::CurrentObjectCompartment(const DragObjectBase& object) const {
  return FirstCompartment([&](const CupboardCompartment& compartment) { return compartment.ContainsObject(object); });
}

CupboardCompartment* Cupboard::GetOverlappedCompartment(const DragObjectBase& object) const {
  return FirstCompartment([&](const CupboardCompartment& compartment) {
    return compartment.Inside && compartment.Inside->Contains(object.objectPos.xy());
  });
}

CupboardCompartment* Cupboard::GetCompartmentFromShelf(const Collider* shelf) const {
  return FirstCompartment(
      [&](const CupboardCompartment& compartment) { return Helpers::Contains(compartment.Shelves, shelf); });
}

CupboardCompartment* Cupboard::GetCompartmentFromTarget(const Collider& target) const {
  return FirstCompartment(
      [&](const CupboardCompartment& compartment) { return Helpers::Contains(compartment.NestedTargets, &target); });
}

CupboardCompartment* Cupboard::GetCandidateCompartmentForObject(DragObjectBase& object) const {
  // An active target counts for more than the position: a thing whose target is nested in one
  // compartment goes there, even if it hovers over another.
  auto* dragObj = dynamic_cast<DragObject*>(&object);
  const Collider* target = dragObj ? dragObj->ActiveTarget() : nullptr;
  CupboardCompartment* around = target ? GetCompartmentFromTarget(*target) : nullptr;
  return around ? around : GetOverlappedCompartment(object);
}

bool Cupboard::ObjectIsWithinCupboard(const DragObjectBase& object) const {
  // The insides are joined into one box, so a position in the gap between two compartments still
  // counts as within.
  std::vector<Bounds> insides;
  for (const CupboardCompartment* compartment : Compartments)
    if (compartment && compartment->Inside) insides.push_back(compartment->Inside->WorldBounds());
  return Helpers::PointIsWithinBounds(object.objectPos, Helpers::CalculateCombinedBounds(insides));
}

bool Cupboard::SticksOut(const DragObjectBase& object, const CupboardCompartment& compartment) const {
  const Collider* inside = compartment.Inside;
  // It must overlap the inside without lying wholly in it. The last test leaves out what only
  // reaches in from beside the cupboard.
  return inside && object.collider && Helpers::CollidersIntersect2D(*object.collider, *inside) &&
         !Helpers::ColliderIsInsideArea(*object.collider, *inside) && ObjectIsWithinCupboard(object);
}

bool Cupboard::PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets*) {
  const CupboardCompartment* compartment = GetCompartmentFromTarget(target);
  // A target that belongs to no compartment is always permitted, whatever the doors do.
  return !compartment || compartment->Open() ||
         (AlwaysDetectTargetsIfContained && compartment->ContainsObject(dragObj));
}

// ---- Coming and going

bool Cupboard::ObjectFitsOnCompartmentShelf(const DragObjectBase& object,
                                            const CupboardCompartment* compartment) const {
  if (!compartment || !object.collider) return true;
  const float width = Helpers::GetRawBounds(*object.collider).Size().x;
  const float foot = object.collider->WorldBounds().Min().y;
  // One shelf that is too narrow is enough to refuse, but only those below the foot are asked.
  // With a width of 2 and the foot at 3, a shelf 1.5 wide at height 1 refuses the thing, and the
  // same shelf at height 4 does not matter.
  return std::none_of(compartment->Shelves.begin(), compartment->Shelves.end(), [&](const Collider* shelf) {
    return shelf && shelf->WorldBounds().Min().y < foot && shelf->WorldBounds().Size().x < width;
  });
}

bool Cupboard::TryAddObjectToCompartment(const DragObjectBase& object, const CupboardCompartment* compartment) const {
  // What is still listed anywhere is refused, which keeps a thing in one compartment at a time.
  // The caller therefore has to remove it from the old one first.
  return compartment && compartment->Open() && !compartment->IgnoreObject(object) &&
         !CurrentObjectCompartment(object) &&
         (!ObjectsIgnoreNarrowShelves || ObjectFitsOnCompartmentShelf(object, compartment));
}

void Cupboard::CheckPutObjectInCupboard(DragObjectBase& object, CupboardCompartment* compartment) {
  if (!compartment) compartment = GetCandidateCompartmentForObject(object);
  CupboardCompartment* current = CurrentObjectCompartment(object);
  // This also returns when it was in none and stays in none. The collisions are then left alone,
  // which is why ObjectDropped sets them once more.
  if (current == compartment) return;
  // It is taken out before the new compartment is asked. If that is closed or ignores the thing,
  // it ends up in none.
  if (current) current->RemoveObject(object);
  if (TryAddObjectToCompartment(object, compartment)) compartment->AddObject(object);
  SetCollidableShelves(object);
}

// ---- What it collides with

bool Cupboard::CollidesWithShelf(const DragObjectBase& object, const Collider& shelf) const {
  // A shelf of no compartment gives null here, and is then judged by its height alone.
  const CupboardCompartment* compartment = GetCompartmentFromShelf(&shelf);
  if (compartment &&
      (compartment->IgnoreObject(object) || (!compartment->Open() && !compartment->ContainsObject(object))))
    return false;
  if (ObjectsIgnoreNarrowShelves && !ObjectFitsOnCompartmentShelf(object, compartment)) return false;
  // Lower edges are compared, so a thing lifted from below passes through the shelf until its own
  // lower edge is higher. The collider must exist; SetCollidableShelves has checked that.
  return shelf.WorldBounds().Min().y < object.collider->WorldBounds().Min().y;
}

void Cupboard::SetCollidableShelves(DragObjectBase& object) {
  // The result is stored as ignored pairs and does not follow the thing by itself, so this has to
  // run again after a change of place, compartment or door.
  Collider* own = object.collider;
  if (!own) return;
  const auto* content = dynamic_cast<ContainableObject*>(&object);
  const bool isCarried = content && content->InContainer();  // by that, wherever it stands
  for (Collider* shelf : Shelves)
    if (shelf) Helpers::IgnoreCollision(shelf, own, isCarried || !CollidesWithShelf(object, *shelf));
  for (Collider* wall : Walls) {
    if (!wall) continue;
    const bool isAbove = wall->WorldBounds().Min().y > own->WorldBounds().Min().y;
    // A wall it already overlaps is ignored, or the physics would push the two apart.
    Helpers::IgnoreCollision(wall, own, isCarried || isAbove || Helpers::CollidersIntersect2D(*wall, *own));
  }
  for (DragObjectBase* other : CupboardObjects)
    if (other && other != &object)
      Helpers::IgnoreCollision(other->collider, own,
                               CurrentObjectCompartment(*other) != CurrentObjectCompartment(object));
}

// ---- What happens to its things

void Cupboard::ObjectPickedUp(DragObjectBase& object) {
  if (CupboardCompartment* left = CurrentObjectCompartment(object)) left->RemoveObject(object);
}

void Cupboard::StruckByDoor(LevelObject& object) {
  TheTweens.TurnBy(object.object(), 9, 0.7f, {.ease = Ease::Punch});
  if (object.objectSFX) object.objectSFX->Collide();
}

void Cupboard::ObjectIsMoving(DragObjectBase& object) {
  // What a closed compartment has shut in was made not interactable and is passed over here.
  // Otherwise a small shift could take it off the list, and the closed door would keep it from
  // being added again.
  if (DoPassiveDetection && !object.isBeingHeld && object.Interactable()) CheckPutObjectInCupboard(object);
}

void Cupboard::ObjectDropped(DragObjectBase& object) {
  CheckPutObjectInCupboard(object);
  SetCollidableShelves(object);
}

void Cupboard::ObjectCollidedWithSurface(DragObjectBase& object, GameEventData& data) {
  // Here the shelf that was touched names the compartment, and not the position. A shelf of no
  // compartment changes nothing.
  CupboardCompartment* touched = data.Collision ? GetCompartmentFromShelf(data.Collision->other) : nullptr;
  if (touched) CheckPutObjectInCupboard(object, touched);
}

void Cupboard::CupboardStateChange(CupboardCompartment&) {
  for (CupboardCompartment* compartment : Compartments)  // what lies in one inside another is shut in with it
    if (compartment && !compartment->ParentCompartments.empty()) compartment->ManageContainedColliders();
  // All things are gone through, not just the contents, because a shelf behind a closed door lets
  // through whatever its compartment does not contain.
  for (DragObjectBase* object : CupboardObjects)
    if (object) SetCollidableShelves(*object);
}
