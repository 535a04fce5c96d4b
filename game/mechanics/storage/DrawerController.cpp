#include "game/mechanics/storage/DrawerController.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/Container.h"
#include "game/mechanics/storage/IContainerLid.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(DrawerController)

void DrawerController::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &DrawerController::ObjectPickedUp);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectHeld>(this, &DrawerController::ObjectIsBeingHeld);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectIsMoving>(this, &DrawerController::ObjectIsMoving);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped, GameEvent_ObjectDropComplete>(
      this, &DrawerController::ObjectDropped);
}

void DrawerController::Started() {
  SetObjects(Drawers);
  RegisterObjectController();
  SortDrawers();
  for (Drawer* drawer : Drawers) {
    drawer->Init();
    if (DrawerAction != DrawerActionType::Manual) drawer->grabbable = false;
  }
  for (LevelObject* object : DrawerableObjects) SetupObject(*object);

  if (DrawerAction != DrawerActionType::Swap || Drawers.empty()) return;
  for (const Drawer* drawer : Drawers)
    if (drawer->Open()) m_currentlyOpenDrawerIndex = Helpers::IndexOf(Drawers, drawer);
  if (m_currentlyOpenDrawerIndex != -1) return;
  m_currentlyOpenDrawerIndex = 0;
  Drawers[0]->StartState = Drawer::DrawerState::Open;
  Drawers[0]->SetDrawerStartState();
}

void DrawerController::SortDrawers() {
  std::vector<Ref<Drawer>> sorted;
  for (const Drawer* drawer : Drawers) {
    const std::vector<Drawer*> outwards = drawer->object().AllInParents<Drawer>(Inactive::Included);
    for (auto next = outwards.rbegin(); next != outwards.rend(); ++next)
      if (Helpers::Contains(Drawers, *next) && !Helpers::Contains(sorted, *next)) sorted.push_back(*next);
  }
  Drawers = sorted;
}

void DrawerController::SetupObject(LevelObject& object) {
  auto* obscured = object.object().Get<ObscureCollider>();
  if (!obscured && !Helpers::Contains(Drawers, &object)) obscured = object.object().Add<ObscureCollider>();
  for (Drawer* drawer : Drawers) {
    if (drawer == &object) continue;
    if (obscured) obscured->AddObscurer(drawer->FloorCollider);
    drawer->IgnoreDrawerCollisions(object, true, true);
    Helpers::IgnoreCollision(object.collider, drawer->collider, true);
  }
  if (Drawer* drawer = CurrentDrawerForObject(object)) AddObjectToDrawer(*drawer, object);
  else AddObjectToLooseContainer(object);
}

// ---- Where things are

Drawer* DrawerController::CurrentDrawerForObject(const LevelObject& object) const {
  for (Drawer* drawer : Drawers)
    if (drawer && drawer->ContainsObject(&object)) return drawer;
  return nullptr;
}

static ::Container* ContainerOf(const LevelObject& object) {  // which has its own say
  const auto* content = dynamic_cast<const ContainableObject*>(&object);
  return content ? content->Container() : nullptr;
}

static bool IsOverFloor(const LevelObject& object, const Drawer& drawer) {
  if (!drawer.FloorCollider || !drawer.FloorCollider->Contains(object.object().Position().xy())) return false;
  if (!object.collider) return true;
  const Vec3 size = object.collider->WorldBounds().extents, room = drawer.FloorCollider->WorldBounds().extents;
  return size.x < room.x || size.y < room.y;  // it may lie across
}

Drawer* DrawerController::GetCurrentlyHoveredDrawer(const LevelObject& object, bool openOnly) const {
  std::vector<Collider*> floors;
  for (Drawer* drawer : Drawers)
    if (drawer && !drawer->object().IsIn(object.object()) && (drawer->Open() || !openOnly) &&
        IsOverFloor(object, *drawer))
      floors.push_back(drawer->FloorCollider);
  return GetDrawerFromFloor(GameCursor::GetTopHit(floors));
}

Drawer* DrawerController::GetDrawerFromFloor(const Collider* floor) const {
  for (Drawer* drawer : Drawers)
    if (drawer && floor && drawer->FloorCollider == floor) return drawer;
  return nullptr;
}

bool DrawerController::PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets*) {
  const auto* drawer = target.object().GetInParents<Drawer>(Inactive::Included);
  if ((drawer && !drawer->Open()) || GetCurrentlyHoveredDrawer(dragObj, false) != drawer) return false;
  const DragObject* around = ContainerOf(dragObj);
  if (!around) around = CurrentDrawerForObject(dragObj);
  return !around || around == drawer;
}

// ---- Going in

void DrawerController::ObjectDropped(GameEventData& data) {
  if (!data.LevelObject) return;
  if (Helpers::Contains(DrawerableObjects, data.LevelObject)) return TryAddObjectToDrawer(*data.LevelObject, false);
  auto* drawer = data.LevelObject.As<Drawer>();
  if (!drawer || !Helpers::Contains(Drawers, drawer) || !drawer->CollideWithLooseObjectsOnDrop) return;
  for (const LevelObject* object : DrawerableObjects)
    if (object && !CurrentDrawerForObject(*object)) drawer->IgnoreDrawerCollisions(*object, true, false);
}

void DrawerController::TryAddObjectToDrawer(LevelObject& object, bool isPassive) {
  if (ContainerOf(object) || StaysInItsDrawer(object)) return;
  Drawer* drawer = GetCurrentlyHoveredDrawer(object, false);
  const bool mayEnter = !isPassive || DoPassivePickup;
  if (drawer && mayEnter && (drawer->Open() || drawer->Closing())) return AddObjectToDrawer(*drawer, object);
  if (drawer) drawer->IgnoreDrawerCollisions(object, true, false);
  ObjectDroppedOutsideAnyDrawer(object, drawer ? addToLooseDelay : 0);
}

// What rides along stays, even when it slides off the floor for a moment.
bool DrawerController::StaysInItsDrawer(LevelObject& object) {
  Drawer* drawer = CurrentDrawerForObject(object);
  if (!drawer) return false;
  if (IsOverFloor(object, *drawer)) return true;
  for (const Drawer* around = drawer; around; around = CurrentDrawerForObject(*around))
    if (around->IsMoving()) return true;
  drawer->RemoveObject(object);
  return false;
}

void DrawerController::AddObjectToDrawer(Drawer& drawer, LevelObject& object) {
  if (&drawer == &object) return;
  drawer.AddObject(object);
  CollideWithinDrawer(object);
  for (Drawer* other : Drawers)
    if (other && other != &drawer)
      for (const LevelObject* nested : object.object().AllInChildren<LevelObject>())
        other->IgnoreDrawerCollisions(*nested, true, true);
}

void DrawerController::ObjectDroppedOutsideAnyDrawer(LevelObject& object, float delay) {
  if (delay <= 0) return AddObjectToLooseContainer(object);
  auto unlessTaken = [this, object = Ref(&object)] {
    const auto* dragObj = object.As<DragObjectBase>();
    if (object && !CurrentDrawerForObject(*object) && !(dragObj && dragObj->isBeingHeld))
      AddObjectToLooseContainer(*object);
  };
  TheTweens.Call(delay, {this, unlessTaken});
}

void DrawerController::AddObjectToLooseContainer(LevelObject& object) {
  const bool isLoose = LooseObjectsContainer && object.object().IsIn(*LooseObjectsContainer);
  if (isLoose || ContainerOf(object)) return;
  if (LooseObjectsContainer) object.object().SetParent(LooseObjectsContainer);
  CollideWithinDrawer(object);
  for (Drawer* drawer : Drawers) {
    if (!drawer) continue;
    drawer->IgnoreDrawerCollisions(object, true, drawer->Shut());
    if (Helpers::Contains(drawer->ContainedObjects, nullptr))
      LogError(drawer->object().name + " has a Null in its ContainedObjects list");
  }
}

// ---- What meets what

// A drawer's floor and walls have rules of their own.
static std::vector<Collider*> PartsOf(const LevelObject& object) {
  if (dynamic_cast<const Drawer*>(&object)) return {object.collider};
  return object.object().AllInChildren<Collider>(Inactive::Included);
}

static bool HandleOwnCollisions(const LevelObject& a, const LevelObject& b) {
  const auto* content = dynamic_cast<const ContainableObject*>(&a);
  return content && content->ContainerIsTargetContainer(dynamic_cast<const Container*>(&b));
}

// Things meet what lies in the same drawer or, like them, in none.
void DrawerController::CollideWithinDrawer(const LevelObject& object) {
  const Drawer* drawer = CurrentDrawerForObject(object);
  for (const LevelObject* other : DrawerableObjects) {
    if (!other || other == &object || HandleOwnCollisions(object, *other) || HandleOwnCollisions(*other, object))
      continue;
    const bool theyMeet = CurrentDrawerForObject(*other) == drawer;
    for (Collider* part : PartsOf(object))
      for (Collider* otherPart : PartsOf(*other)) Helpers::IgnoreCollision(part, otherPart, !theyMeet);
  }
}

void DrawerController::PhysicsStep() {
  const LevelInterface* level = LevelInterface::Active();
  if (!MoveObjectsOutFromUnderDrawers || (level && !level->interactable())) return;
  for (LevelObject* object : DrawerableObjects) {
    const auto* dragObj = dynamic_cast<const DragObjectBase*>(object);
    if (!object || !object->object().IsActive() || object->Placed() || (dragObj && dragObj->isBeingHeld) ||
        ContainerOf(*object) || CurrentDrawerForObject(*object))
      continue;
    const Vec3 now = object->object().Position();
    auto covers = [&](const Drawer* drawer) {
      return drawer && drawer != object && drawer->FloorCollider && drawer->FloorCollider->Contains(now.xy());
    };
    auto above = std::find_if(Drawers.begin(), Drawers.end(), covers);
    if (above == Drawers.end()) continue;
    const Vec2 away = Unit(now.xy() - (*above)->object().Position().xy());
    object->object().SetPosition(now + Vec3(away * (MoveOutFromUnderDrawerSpeed * TheClock.frame)));
  }
}

// ---- Taking things out, and clicking drawers

void DrawerController::ObjectPickedUp(GameEventData& data) {
  if (!data.LevelObject) return;
  LevelObject& picked = *data.LevelObject;
  if (Helpers::Contains(DrawerableObjects, &picked)) {
    const LevelInterface* level = LevelInterface::Active();
    if (level && level->LevelTransform()) picked.object().SetParent(level->LevelTransform());
    m_drawerObjectLastRemovedFrom = CurrentDrawerForObject(picked);
    if (!m_drawerObjectLastRemovedFrom) m_readyToSwap = false;
    else m_drawerObjectLastRemovedFrom->RemoveObject(picked);
    CollideWithinDrawer(picked);
  }
  auto* drawer = dynamic_cast<Drawer*>(&picked);
  if (!drawer || !Helpers::Contains(Drawers, drawer)) return;
  if (drawer->Locked()) return drawer->Jolt();
  if (DrawerAction == DrawerActionType::Toggle) DoDrawerToggle(*drawer);
  if (DrawerAction != DrawerActionType::Swap) return;
  m_readyToSwap = true;
  DoDrawerSwap();
}

void DrawerController::DoDrawerToggle(Drawer& drawer) {
  if (drawer.Closed()) drawer.OpenDrawer();
  else if (drawer.Open()) drawer.CloseDrawer();
}

void DrawerController::DoDrawerSwap() {
  if (!m_readyToSwap || m_currentlyOpenDrawerIndex == -1) return;
  Drawer& open = *Drawers[m_currentlyOpenDrawerIndex];
  if (open.IsTransitioning()) return;
  m_currentlyOpenDrawerIndex = (m_currentlyOpenDrawerIndex + 1) % static_cast<int>(Drawers.size());
  open.CloseDrawer();
  Drawers[m_currentlyOpenDrawerIndex]->OpenDrawer();
}

// ---- Things that move

void DrawerController::ObjectIsMoving(GameEventData& data) {
  auto* moving = data.LevelObject.As<DragObject>();
  auto* drawer = dynamic_cast<Drawer*>(moving);
  if (DrawerAction == DrawerActionType::Manual && drawer && drawer->IsSlidingDrawer()) {
    if (!drawer->Inaccessible() && !drawer->Locked())
      drawer->SetDrawerState(
          drawer->CalculateManualIsDrawerOpen() ? Drawer::DrawerState::Open : Drawer::DrawerState::Closed, false);
  } else if (DoPassiveDetection && moving && moving->isPassive() && Helpers::Contains(DrawerableObjects, moving)) {
    TryAddObjectToDrawer(*moving, true);
  }
}

void DrawerController::ObjectIsBeingHeld(GameEventData& data) {
  if (!data.LevelObject || !Helpers::Contains(DrawerableObjects, data.LevelObject)) return;
  const LevelObject& held = *data.LevelObject;
  Drawer* drawer = HandleHovered(held);
  const bool wantsToggle = drawer && ShouldToggleOnHover(*drawer);
  if (DrawerAction == DrawerActionType::Toggle && wantsToggle) DoDrawerToggle(*drawer);
  if (DrawerAction != DrawerActionType::Swap) return;
  const bool wantsSwap = wantsToggle || IsInSwapZone(held);
  if (m_readyToSwap && wantsSwap) DoDrawerSwap();
  m_readyToSwap = !wantsSwap;
}

static bool IsHeldOver(const Collider* area, const LevelObject& held) {  // by the thing itself, or by the hand
  const GameCursor* cursor = GameCursor::Input();
  return area && (area->Contains(held.object().Position().xy()) || (cursor && area->Contains(cursor->cursorWorldPos)));
}

Drawer* DrawerController::HandleHovered(const LevelObject& held) const {
  for (Drawer* drawer : Drawers)
    if (drawer && IsHeldOver(drawer->collider, held)) return drawer;
  return nullptr;
}

bool DrawerController::ShouldToggleOnHover(const Drawer& drawer) const {
  const bool wanted = (OpenOnHandleHover && drawer.Closed()) || (CloseOnHandleHover && drawer.Open());
  const Drawer* from = m_drawerObjectLastRemovedFrom;
  return wanted && (!OnlyUseHoverOnObjectStateChange || (drawer.Closed() ? !from : from == &drawer));
}

bool DrawerController::IsInSwapZone(const LevelObject& held) const {
  if (SwapZones.empty()) return !GetCurrentlyHoveredDrawer(held, true);
  return std::any_of(SwapZones.begin(), SwapZones.end(), [&](const Collider* zone) { return IsHeldOver(zone, held); });
}
