#include "game/mechanics/piles/DraggablesStacked.h"

#include <algorithm>
#include <ranges>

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
  if (!HasFooting(box, *receiving)) {
    std::vector<Pile> others = piles;
    std::erase(others, *moving);
    if (FindsGap(movingObj, box, others) || GoesBack(movingObj)) return true;
  }
  if (movingObj.objectSFX) movingObj.objectSFX->Collide();
  Join(receiving, *moving);
  return true;
}

bool DraggablesStacked::HasFooting(const Bounds& moving, const ObjectStack& receiving) const {
  const Bounds below = DetectionBox(receiving);
  const float footing = below.extents.x + moving.extents.x - std::abs(below.centre.x - moving.centre.x);
  return footing >= moving.extents.x * 2 * MinFooting;
}

// What stands on one side of something, the nearest first. Distances count towards that side.
struct DraggablesStacked::Neighbours {
  struct Neighbour {
    DragObjectBase* base;
    float near, far;
  };
  float side, wall;  // 1 on the right, -1 on the left
  std::vector<Neighbour> all = {};

  float Room() const { return all.empty() ? wall : all.front().near; }

  float RoomOnceClosedUp() const {
    constexpr float closesUp = 0.3f;
    float room = wall;
    for (const Neighbour& one : all | std::views::reverse)
      room = std::min(room, one.far + closesUp) - (one.far - one.near);
    return room;
  }

  void CloseUp(float room) const {
    constexpr float little = 0.001f;
    for (const Neighbour& one : all) {
      const float shift = room - one.near;
      if (shift < little) return;
      one.base->SlideTo(one.base->object().Position() + Vec3(side * shift, 0, 0));
      room = one.far + shift;
    }
  }
};

// Those beside it close up a little where it only just doesn't fit.
bool DraggablesStacked::FindsGap(DragObject& obj, const Bounds& moving, const std::vector<Pile>& others) const {
  constexpr float apart = 0.02f, beyond = 1000;
  const float half = moving.extents.x + apart, at = moving.centre.x;
  const Vec3 place = obj.object().Position();
  const auto beside = [&](float side) {
    const float reach = obj.WithinBounds(place + Vec3(side * beyond, 0, 0)).x - place.x + at;  // of its middle
    Neighbours found{side, side * reach + half};
    for (const Pile& pile : others) {
      const Bounds box = DetectionBox(*pile);
      const float middle = side * box.centre.x;
      if (middle > side * at) found.all.push_back({pile->BaseObject(), middle - box.extents.x, middle + box.extents.x});
    }
    std::ranges::sort(found.all, {}, &Neighbours::Neighbour::near);
    return found;
  };
  const Neighbours left = beside(-1), right = beside(1);
  const float least = half - left.RoomOnceClosedUp(), most = right.RoomOnceClosedUp() - half;
  if (least > most) return false;
  const float first = half - left.Room(), last = right.Room() - half;  // where nobody has to move
  const float to = Clamp(first <= last ? Clamp(at, first, last) : (first + last) / 2, least, most);
  left.CloseUp(half - to);
  right.CloseUp(to + half);
  obj.SlideTo(place + Vec3(to - at, 0, 0));
  return true;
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
