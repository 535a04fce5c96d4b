#include "game/mechanics/storage/DrawerController.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/Container.h"
#include "game/mechanics/storage/IContainerLid.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(DrawerController)

void DrawerController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(DrawerableObjects, this, &DrawerController::ObjectPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectHeld>(DrawerableObjects, this, &DrawerController::ObjectIsBeingHeld);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(DrawerableObjects, this, &DrawerController::ObjectIsMoving);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped, GameEvent_ObjectDropComplete>(
      DrawerableObjects, this, &DrawerController::ObjectDropped);
  GameEventManager::ListenToOwn<GameEvent_ObjectStickToSurface, GameEvent_ObjectContainmentChanged>(
      DrawerableObjects, this, &DrawerController::ObjectTakenOver);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(Drawers, this, &DrawerController::DrawerPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(Drawers, this, &DrawerController::DrawerIsMoving);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped, GameEvent_ObjectDropComplete>(
      Drawers, this, &DrawerController::DrawerDropped);
  if (SwapByHandle)
    GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(Drawers, this, &DrawerController::DrawerArrived);
}

void DrawerController::Started() {
  SetObjects(Drawers);
  RegisterObjectController();
  SortDrawers();
  for (Drawer* drawer : Drawers) {
    drawer->Init();
    if (DrawerAction != DrawerActionType::Manual && !SwapByHandle) drawer->grabbable = false;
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
  // A drawer takes it in only once it is on its way to a place there, and may move meanwhile.
  if (auto* dragObj = dynamic_cast<DragObject*>(&object)) dragObj->trackActiveTarget = true;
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

static bool ObjectIsContainedByAnother(const LevelObject& object) {
  const auto* sticker = object.object().Get<StickerObject>();
  return ContainerOf(object) || (sticker && sticker->IsSticking());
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
  if (SwapByHandle && drawer && drawer->IsTransitioning()) return false;  // it only passes by
  if ((drawer && !drawer->Open()) || GetCurrentlyHoveredDrawer(dragObj, false) != drawer) return false;
  const DragObject* around = ContainerOf(dragObj);
  if (!around) around = CurrentDrawerForObject(dragObj);
  return !around || around == drawer;
}

// ---- Going in

void DrawerController::TryAddObjectToDrawer(LevelObject& object, bool isPassive) {
  if (ObjectIsContainedByAnother(object) || StaysInItsDrawer(object)) return;
  if (SwapByHandle && IsSwapping()) return AddObjectToLooseContainer(object);
  Drawer* drawer = GetCurrentlyHoveredDrawer(object, false);
  const bool mayEnter = !isPassive || DoPassivePickup;
  if (drawer && mayEnter && (drawer->Open() || drawer->Closing())) return AddObjectToDrawer(*drawer, object);
  if (drawer) drawer->IgnoreDrawerCollisions(object, true, false);
  ObjectDroppedOutsideAnyDrawer(object, drawer ? addToLooseDelay : 0);
}

// It was let go over the drawer, but a surface or a box there holds it.
void DrawerController::ObjectTakenOver(DragObjectBase& object, GameEventData& data) {
  if (!data.Surface && !data.Container) return;
  if (Drawer* drawer = CurrentDrawerForObject(object)) {
    drawer->RemoveObject(object);
    object.SetAllowOffscreen(true);  // it goes wherever that goes
  }
  Drawer* around = data.Container ? CurrentDrawerForObject(*data.Container) : nullptr;
  if (around) around->SetContainedObjectsInteractable();  // it may be closing
}

static void PutIntoLevel(LevelObject& object) {
  if (SceneObject* content = RunningLevel::Content()) object.object().SetParent(content);
}

// What rides along stays, even when it slides off the floor for a moment.
bool DrawerController::StaysInItsDrawer(LevelObject& object) {
  Drawer* drawer = CurrentDrawerForObject(object);
  if (!drawer) return false;
  if (IsOverFloor(object, *drawer)) return true;
  const auto* dragObj = dynamic_cast<DragObjectBase*>(&object);
  const bool isSentAway = dragObj && dragObj->IsSliding();
  for (const Drawer* around = drawer; around && !isSentAway; around = CurrentDrawerForObject(*around))
    if (around->IsMoving()) return true;
  drawer->RemoveObject(object);
  PutIntoLevel(object);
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
  if (isLoose || ObjectIsContainedByAnother(object)) return;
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
        ObjectIsContainedByAnother(*object) || CurrentDrawerForObject(*object))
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

void DrawerController::ObjectPickedUp(LevelObject& picked) {
  PutIntoLevel(picked);
  m_drawerObjectLastRemovedFrom = CurrentDrawerForObject(picked);
  if (!m_drawerObjectLastRemovedFrom) m_readyToSwap = false;
  else m_drawerObjectLastRemovedFrom->RemoveObject(picked);
  CollideWithinDrawer(picked);
}

void DrawerController::DrawerPickedUp(Drawer& drawer) {
  if (drawer.Locked()) return drawer.Jolt();
  if (DrawerAction == DrawerActionType::Toggle) DoDrawerToggle(drawer);
  if (DrawerAction != DrawerActionType::Swap) return;
  if (SwapByHandle) return DrawerTaken(drawer);
  m_readyToSwap = true;
  DoDrawerSwap();
}

void DrawerController::DrawerDropped(Drawer& drawer) {
  if (&drawer == m_pulled) DrawerLetGo();
  const bool liesInAnother = Helpers::Contains(DrawerableObjects, &drawer);
  if (!drawer.CollideWithLooseObjectsOnDrop || liesInAnother) return;
  for (const LevelObject* object : DrawerableObjects)
    if (object && !CurrentDrawerForObject(*object)) drawer.IgnoreDrawerCollisions(*object, true, false);
}

void DrawerController::DoDrawerToggle(Drawer& drawer) {
  if (drawer.Closed() || drawer.CurrentState() == Drawer::DrawerState::None) drawer.OpenDrawer();
  else if (drawer.Open()) drawer.CloseDrawer();
}

// ---- One drawer for the other

Drawer* DrawerController::OpenDrawer() const {
  return m_currentlyOpenDrawerIndex == -1 ? nullptr : static_cast<Drawer*>(Drawers[m_currentlyOpenDrawerIndex]);
}

Drawer* DrawerController::NextDrawer() const {
  return Drawers[(m_currentlyOpenDrawerIndex + 1) % static_cast<int>(Drawers.size())];
}

bool DrawerController::IsSwapping() const {
  return (OpenDrawer() && OpenDrawer()->IsTransitioning()) ||
         std::any_of(Drawers.begin(), Drawers.end(), [](const Drawer* drawer) { return drawer && drawer->Closing(); });
}

void DrawerController::DoDrawerSwap() {
  if (m_readyToSwap && OpenDrawer() && !OpenDrawer()->IsTransitioning()) SwapTo(*NextDrawer());
}

void DrawerController::SwapTo(Drawer& next) {
  Drawer* open = OpenDrawer();
  m_currentlyOpenDrawerIndex = Helpers::IndexOf(Drawers, &next);
  if (open && open != &next) open->CloseDrawer();
  next.OpenDrawer();
}

// Pulled in, a drawer drives out the open one. Pushed out, the open one brings the next.
void DrawerController::DrawerTaken(Drawer& drawer) {
  if (IsSwapping()) {
    m_wanted = &drawer;
    return drawer.OnObjectReleased(false);
  }
  m_pulled = &drawer;
  m_coming = &drawer == OpenDrawer() ? NextDrawer() : &drawer;
}

void DrawerController::DrawerPulled() {
  Drawer* other = m_pulled == m_coming ? OpenDrawer() : static_cast<Drawer*>(m_coming);
  if (other && other != m_pulled) other->SetNormalizedDrawerPosition(1 - m_pulled->NormalizedDrawerPosition());
}

// A click is enough, and so is a good part of the way. Else both go back.
void DrawerController::DrawerLetGo() {
  constexpr float aClick = 0.03f, goodPart = 0.15f;
  Drawer* coming = std::exchange(m_coming, {});
  m_pulled = {};
  if (!coming || !OpenDrawer()) return;
  const float come = coming->NormalizedDrawerPosition();
  if (come < aClick || come > goodPart) return SwapTo(*coming);
  coming->CloseDrawer();
  OpenDrawer()->OpenDrawer();
}

void DrawerController::DrawerArrived(Drawer&) {
  if (IsSwapping()) return;
  for (const Ref<LevelObject>& object : std::vector(DrawerableObjects)) {  // what has waited for it
    auto* dragObj = object.As<DragObjectBase>();
    if (dragObj && !dragObj->isBeingHeld && !CurrentDrawerForObject(*dragObj) &&
        GetCurrentlyHoveredDrawer(*dragObj, true))
      dragObj->DropObject(false);
  }
  Drawer* wanted = std::exchange(m_wanted, {});
  if (wanted && wanted != OpenDrawer()) SwapTo(*wanted);
}

// ---- Things that move

bool DrawerController::IsPulledByHand(const Drawer& drawer) const {
  return DrawerAction == DrawerActionType::Manual && drawer.IsSlidingDrawer();
}

void DrawerController::DrawerIsMoving(Drawer& drawer) {
  if (&drawer == m_pulled) return DrawerPulled();
  if (!IsPulledByHand(drawer) || drawer.Inaccessible() || drawer.Locked()) return;
  drawer.SetDrawerState(drawer.CalculateManualIsDrawerOpen() ? Drawer::DrawerState::Open : Drawer::DrawerState::Closed,
                        false);
}

void DrawerController::ObjectIsMoving(DragObject& moving) {
  const auto* drawer = dynamic_cast<Drawer*>(&moving);
  if (drawer && IsPulledByHand(*drawer)) return;  // it only slides where it is
  if (DoPassiveDetection && moving.isPassive()) TryAddObjectToDrawer(moving, true);
}

void DrawerController::ObjectIsBeingHeld(LevelObject& held) {
  Drawer* drawer = HandleHovered(held);
  const bool wantsToggle = drawer && ShouldToggleOnHover(*drawer);
  if (DrawerAction == DrawerActionType::Toggle && wantsToggle) DoDrawerToggle(*drawer);
  if (DrawerAction != DrawerActionType::Swap) return;
  const bool wantsSwap = wantsToggle || IsInSwapZone(held);
  if (m_readyToSwap && SwapByHandle && wantsToggle && !IsSwapping()) SwapTo(*drawer);
  else if (m_readyToSwap && wantsSwap) DoDrawerSwap();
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
  if (SwapZones.empty()) return !SwapByHandle && !GetCurrentlyHoveredDrawer(held, true);
  return std::any_of(SwapZones.begin(), SwapZones.end(), [&](const Collider* zone) { return IsHeldOver(zone, held); });
}
