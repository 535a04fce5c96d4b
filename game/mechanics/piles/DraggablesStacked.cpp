#include "game/mechanics/piles/DraggablesStacked.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/objects/ObjectSets.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(DraggablesStacked)

void DraggablesStacked::Enabled() {
  Draggables::Enabled();  // it hears of everything first
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(dragObjects, this, &DraggablesStacked::ObjectPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving, GameEvent_ObjectDropping>(dragObjects, this,
                                                                                    &DraggablesStacked::ObjectIsMoving);
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &DraggablesStacked::DeactivatePositioning);
}

// ---- The piles

using Pile = DraggablesStacked::Pile;

Pile DraggablesStacked::StackOf(const DragObject& obj) const {
  auto pile = std::find_if(ActiveStacks.begin(), ActiveStacks.end(), [&](const Pile& p) { return p->Contains(&obj); });
  return pile == ActiveStacks.end() ? nullptr : *pile;
}

bool DraggablesStacked::HoldsEverythingInOnePile() const {
  return ActiveStacks.size() == 1 && ActiveStacks[0]->Size() == static_cast<int>(dragObjects->size());
}

Pile DraggablesStacked::GetStackFromBaseObject(const DragObject& obj) const {
  const Pile pile = StackOf(obj);
  return pile && pile->BaseObject() == &obj ? pile : nullptr;
}

std::vector<DragObject*> DraggablesStacked::GetAllStackBaseObjects() const {
  std::vector<DragObject*> bases;
  for (const Pile& pile : ActiveStacks)
    if (auto* base = dynamic_cast<DragObject*>(pile->BaseObject())) bases.push_back(base);
  return bases;
}

std::vector<Pile> DraggablesStacked::GetAllObjectsAsStacks() const {
  std::vector<Pile> all;
  for (DragObject* dragObj : dragObjects) {
    if (!dragObj) continue;
    Pile pile = StackOf(*dragObj);
    if (!pile) pile = std::make_shared<ObjectStack>(ObjectStack::Objects{dragObj});
    if (!Helpers::Contains(all, pile)) all.push_back(pile);
  }
  return all;
}

Bounds DraggablesStacked::GetStackBounds(const ObjectStack& pile) {
  std::vector<Bounds> shapes;
  for (DragObjectBase* obj : pile.StackObjects)
    if (obj && obj->collider) shapes.push_back(obj->collider->WorldBounds());
  return Helpers::CalculateCombinedBounds(shapes);
}

bool DraggablesStacked::PointIsWithinAnyStack(Vec2 point) const {
  return std::any_of(ActiveStacks.begin(), ActiveStacks.end(),
                     [&](const Pile& pile) { return Helpers::PointIsWithinBounds(point, GetStackBounds(*pile)); });
}

void DraggablesStacked::PhysicsStep() {
  if (!m_doPositioning) return;
  for (const Pile& pile : ActiveStacks) pile->PositionStackObjects(Spacing, StackPositioningTime);
}

// ---- Taking them apart

void DraggablesStacked::ObjectPickedUp(DragObject& obj) {
  m_interactionStarted = true;
  const Pile pile = StackOf(obj);
  if (!pile) return;
  Report(false);
  if (!StackOrder || &obj.object() == TargetStackBaseObj()) obj.SetPlaced(false);

  const int index = pile->IndexOf(&obj);
  const ObjectStack::Objects lifted(pile->StackObjects.begin() + index, pile->StackObjects.end());
  pile->RemoveRange(index, static_cast<int>(lifted.size()));
  if (pile->Size() < 2) std::erase(ActiveStacks, pile);
  if (lifted.size() > 1) ActiveStacks.push_back(std::make_shared<ObjectStack>(lifted));
}

// ---- Putting them together

void DraggablesStacked::ObjectIsMoving(DragObject& obj) {
  const Pile carried = GetStackFromBaseObject(obj);
  if (obj.isBeingHeld) {
    if (carried) carried->PositionStackObjects(Spacing);
  } else if ((carried || !ObjectIsStacked(obj)) && !obj.IsSnapping()) {
    DetectStackCollisions(obj);
  }
}

void DraggablesStacked::OnDropObject(DragObject& dragObj) {
  if (!DetectStackCollisions(dragObj)) Draggables::OnDropObject(dragObj);
}

bool DraggablesStacked::DetectStackCollisions(DragObject& movingObj) {
  if (!m_interactionStarted || movingObj.IsSliding()) return false;
  const std::vector<Pile> piles = GetAllObjectsAsStacks();
  auto moving = std::find_if(piles.begin(), piles.end(), [&](const Pile& pile) { return pile->Contains(&movingObj); });
  if (moving == piles.end() || (*moving)->BaseObject()->speed() < StackDetectionDampening) return false;
  const Bounds box = DetectionBox(**moving);
  const Pile receiving = PileBelow(**moving, piles);
  if (!receiving || !MayReceive(*receiving, box)) return false;
  if (!HasFooting(box, *receiving) && GoesBack(movingObj)) return true;
  if (movingObj.objectSFX) movingObj.objectSFX->Collide();
  Join(receiving, *moving);
  return true;
}

bool DraggablesStacked::HasFooting(const Bounds& moving, const ObjectStack& receiving) const {
  const Bounds below = DetectionBox(receiving);
  const float footing = below.extents.x + moving.extents.x - std::abs(below.centre.x - moving.centre.x);
  return footing >= moving.extents.x * 2 * MinFooting;
}

// False if it has come from there.
bool DraggablesStacked::GoesBack(DragObject& obj) {
  constexpr float kNear = 0.05f;
  const Vec3 taken = obj.WithinBounds(obj.initialObjectPos);
  if (std::abs(obj.object().Position().x - taken.x) < kNear) return false;
  obj.SlideTo(taken);
  return true;
}

Pile DraggablesStacked::PileBelow(const ObjectStack& moving, const std::vector<Pile>& piles) const {
  const Bounds box = DetectionBox(moving);
  Pile nearest;
  std::pair<bool, float> least;  // what it touches comes first
  for (const Pile& pile : piles) {
    if (pile.get() == &moving || !pile->BaseObject() || pile->BaseObject()->isBeingHeld) continue;
    const Bounds other = DetectionBox(*pile);
    const float aside = std::abs(other.centre.x - box.centre.x);
    const bool isBelow = aside <= other.extents.x + box.extents.x && other.Min().y <= box.Max().y;
    const std::pair rank(aside > other.extents.x || !MayReceive(*pile, box), aside);
    if (isBelow && (!nearest || rank < least)) nearest = pile, least = rank;
  }
  return nearest;
}

Bounds DraggablesStacked::DetectionBox(const ObjectStack& pile) const {
  Bounds box = GetStackBounds(pile);
  if (MaxDeltaX > 0) box.extents.x = MaxDeltaX;
  return box;
}

bool DraggablesStacked::MayReceive(const ObjectStack& pile, const Bounds& moving) const {
  const Bounds box = DetectionBox(pile);
  if (!Helpers::BoundsIntersect2D(box, moving)) return false;
  const DragObjectBase* top = pile.TopObject();
  switch (stackDetectionType) {
    case StackDetectionType::IntersectStackBounds: return true;
    case StackDetectionType::IntersectTopObject:
      return !top->collider || Helpers::BoundsIntersect2D(top->collider->WorldBounds(), moving);
    case StackDetectionType::BottomTouchesTopSurface: return moving.Min().y >= box.Max().y - TopSurfaceTouchThreshhold;
  }
}

void DraggablesStacked::Join(const Pile& receiving, const Pile& moving) {
  std::erase(ActiveStacks, moving);
  if (!Helpers::Contains(ActiveStacks, receiving)) ActiveStacks.push_back(receiving);
  receiving->ReceiveStack(*moving);
  GameEventManager::AddGameEvent<GameEvent_ControllerCountChanged>(
      {.ObjectController = this, .Count = receiving->Size()});
  if (auto* base = dynamic_cast<DragObject*>(receiving->BaseObject())) CheckObjectsPlacement(*base, false);
}

// ---- Solved

const SceneObject* DraggablesStacked::TargetStackBaseObj() const {
  return StackOrder && StackOrder->Size() > 0 ? StackOrder->FirstObject() : nullptr;
}

void DraggablesStacked::CheckObjectsPlacement(DragObject& dragObj, bool bypassSolvedCheck) {
  if (!ObjectIsStacked(dragObj) || IsStackBaseObject(dragObj))
    Draggables::CheckObjectsPlacement(dragObj, bypassSolvedCheck);
}

bool DraggablesStacked::CheckStackIsSolved(const ObjectStack& pile) const {
  if (IsFreeformStack()) return pile.Size() == static_cast<int>(dragObjects->size());
  if (StackOrder) {
    ObjectsOrder::Objects sequence;
    for (DragObjectBase* obj : pile.StackObjects) sequence.push_back(obj ? &obj->object() : nullptr);
    return StackOrder->OrderMatches(sequence);
  }
  return objectSets->ObjectsMatchSet({pile.StackObjects.begin(), pile.StackObjects.end()});
}

bool DraggablesStacked::CheckSolved() {
  if (ActiveStacks.empty()) return false;
  for (const Pile& pile : std::vector(ActiveStacks)) {
    const bool isRight = CheckStackIsSolved(*pile);
    const Ref<DragObjectBase> base = pile->BaseObject();
    for (const Ref<DragObjectBase>& rider : ObjectStack::Objects(pile->StackObjects))
      if (rider && rider != base) rider->SetPlaced(isRight && base && base->Placed());
    if (!isRight) return false;
  }
  if (!LevelObject::AreAllPlaced(dragObjects)) return false;
  m_sharedSolution = GetSharedSolution(GetAllStackBaseObjects());
  return m_sharedSolution;
}
