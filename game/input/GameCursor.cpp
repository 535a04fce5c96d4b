#include "game/input/GameCursor.h"

#include <algorithm>
#include <limits>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"
#include "game/input/HitOrder.h"
#include "game/input/InputHelpers.h"
#include "game/input/PadloomPlayer.h"
#include "game/input/ZoomManager.h"
#include "game/menus/MenuManager.h"
#include "game/menus/widgets/DragObjectUI.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(GameCursor)

bool GameCursor::IsMainScene() { return World::Get().SceneName() == "MainScene"; }

GameCursor* GameCursor::Input() { return World::TheOne<GameCursor>(); }

VirtualPointer* GameCursor::Pointer() { return ::Input::Exists() ? &::Input::Get().pointer : nullptr; }

void GameCursor::Created() {
  if (EventSystem::Exists())
    EventSystem::Get().collidersAt = [](Vec2 point) {
      std::vector<SceneObject*> objects;
      for (Collider* hit : GetSortedHits(Physics::Get().CollidersAt(point, kDefaultRayLayers)))
        objects.push_back(&hit->object());
      return objects;
    };
  if (!Pointer()) return;
  Pointer()->moved.Add({this, &GameCursor::OnScreenPositionChanged});
  ::Input::Get().activeControllerChanged.Add({this, &GameCursor::ControllerChanged});
  if (PadloomPlayer::ActiveController()) ControllerChanged();  // as when the mouse lay on the window as that opened
}

void GameCursor::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this,
                                                                            &GameCursor::SetInitialLevelPickupIndex);
}

void GameCursor::Started() {
  ReleaseAndCenterCursor();
  OnScreenPositionChanged();
  isInTapToHold = SaveSystem::HasData() && SaveSystem::data->playerPrefs.tapToHold;
  SetTouchDevice(isTouchDevice);
  SetCursorSensitivity(GetCursorSensitivityPref());
}

void GameCursor::PhysicsStep() { MoveView(); }

void GameCursor::Update() {
  CheckDevice();
  if (InputHelpers::InputGrabPress() && !isHoldingDragObject) Arrive();
  FeedInterface();
  if (cursorState == CursorState::Hidden) {
    isHoldingDragObject = isHoveringObject = isHoldingObject = false;
    interactedObj = nullptr;
    return;
  }
  if (IsMainScene()) CheckBounds();
  UpdateCursorSprite();
  HandlePress();
  HandleMovement();
  HandleSeveralFingers();
  MoveView();
}

// Once a frame, and when time runs before its physics step: what is held then follows the hand over the new view.
void GameCursor::MoveView() {
  if (m_viewMoved == TheClock.frames || cursorState == CursorState::Hidden || !IsMainScene()) return;
  m_viewMoved = TheClock.frames;
  if (ZoomManager* zoom = ZoomManager::Instance()) zoom->ZoomManagerUpdate();
}

// Menus hear of the hand whatever its look. A lifted finger points at nothing.
void GameCursor::FeedInterface() {
  if (!EventSystem::Exists()) return;
  EventSystem& events = EventSystem::Get();
  bool isPressed = InputHelpers::InputGrab();
  bool isThere = !isTouchDevice || isPressed || InputHelpers::InputGrabRelease();
  constexpr Vec2 nowhere{-1e6f, -1e6f};
  events.MovePointer(isThere ? cursorWorldPos : nowhere, isPressed);
  if (float notches = ::Input::Exists() ? ::Input::Get().Wheel() : 0; notches != 0) events.Scroll({0, notches});
}

// ---- Grabbing and letting go

void GameCursor::HandlePress() {
  bool isFist = cursorState == CursorState::Grab || cursorState == CursorState::CatGrab;
  if (m_wasHolding && !interactedObj && isFist) Reset(false);  // what it held has vanished, or was taken away
  if (interactedObj) {
    const bool isOnItsWay = isHoldingDragObject && m_goal && CursorIsPositioning();
    constexpr float kUntilThere = 0.3f;  // let go on its way, a thing is meant for where it is carried
    if (MustLetGo()) isOnItsWay ? AutoReleaseGrab(kUntilThere) : Release();
  } else if (InputHelpers::InputGrabPress()) {
    GameEventManager::AddGameEvent<GameEvent_OnClick>({.Position = cursorWorldPos});
    Grab();
  }
  m_wasHolding = interactedObj;
}

// A part of it may only have made room for another one, as when a rug is rolled up.
static bool IsSwitchedOff(const SceneObject& held) {
  const auto* thing = held.GetInParents<LevelObject>(Inactive::Included);
  return !(thing ? thing->object() : held).IsActive();
}

bool GameCursor::MustLetGo() const {
  const GameManager* game = GameManager::Instance();
  bool hasStateChanged = !cursorActive() || (IsMainScene() && game && m_currentState != game->GameState);
  bool isPulledOut = !m_grabbingController;
  if (hasStateChanged || isPulledOut || IsSwitchedOff(*interactedObj)) return true;
  bool pressed = InputHelpers::InputGrabPress(), released = InputHelpers::InputGrabRelease();
  if (!isInTapToHold) return released;
  bool isMereButton = interactedObj->tag == kGrabbable && !interactedObj->Get<DragObjectUI>();
  return pressed || (released && (isTouchDevice || isMereButton));
}

void GameCursor::Grab() {
  m_grabbingController = PadloomPlayer::ActiveController();
  const GameManager* game = GameManager::Instance();
  if (!IsMainScene() || !game) return GrabUI();
  if (game->IsPlayingState()) GrabObject();
  else GrabUI();
  m_currentState = game->GameState;
}

void GameCursor::GrabObject() {
  isPressTaken = false;
  if (!RunningLevel::IsInteractable() || PointerOverUIElement()) return;
  std::vector<Collider*> hits = WithinReach(cursorWorldPos);
  for (const Ref<Collider>& hit : std::vector<Ref<Collider>>(hits.begin(), hits.end())) {
    if (!hit) continue;  // a click trigger's doing
    if (clickBlockLayer.Has(hit->object().Layer())) return;
    if (ClickTrigger* trigger = Helpers::TriggerOf(hit->object())) {
      bool goesOn = trigger->allowClickPropogation;
      isPressTaken = true;
      GameEventManager::AddGameEvent<GameEvent_TriggerClicked>({.Trigger = trigger});
      if (!goesOn) return;
      if (!hit) continue;
    }
    auto* levelObject = hit->object().GetInParents<LevelObject>();
    if (!levelObject || levelObject->Interactable()) return Take(hit->object(), levelObject);
  }
}

std::vector<Collider*> GameCursor::WithinReach(Vec2 point) const {
  std::vector<Collider*> hits = GetSortedHits(Physics::Get().CollidersAt(point, GetClickLayerMask()));
  if (hits.empty())
    if (Collider* near = LevelObjectWithinRange(point)) hits.push_back(near);
  return hits;
}

const LevelObject* GameCursor::TakenAt(Vec2 point) const {
  if (IsControlAt(point)) return nullptr;
  for (const Collider* hit : WithinReach(point)) {
    const ClickTrigger* trigger = Helpers::TriggerOf(hit->object());
    if (clickBlockLayer.Has(hit->object().Layer()) || (trigger && !trigger->allowClickPropogation)) return nullptr;
    const auto* levelObject = hit->object().GetInParents<LevelObject>();
    if (!levelObject || levelObject->Interactable()) return levelObject;
  }
  return nullptr;
}

// The point may lie below something else, or so near to the thing's edge that a hand on whole pixels misses it.
Vec2 GameCursor::GripOf(const LevelObject& levelObj) const {
  const Vec2 from = levelObj.SelectionPoint();
  if (!levelObj.collider) return from;
  const Vec2 middle = levelObj.collider->WorldBounds().centre.xy(), aPixel = Unit(from - middle) * 0.02f;
  for (const float part : {0.0f, 0.04f, 0.1f, 0.2f, 0.4f, 0.7f, 1.0f})
    if (const Vec2 point = Lerp(from, middle, part);
        TakenAt(point) == &levelObj && TakenAt(point + aPixel) == &levelObj)
      return point;
  return from;
}

void GameCursor::Take(SceneObject& taken, LevelObject* levelObject) {
  interactedObj = &taken;
  isPressTaken = true;
  m_order.Next();
  GameEventManager::AddGameEvent<GameEvent_ObjectClicked>({.LevelObject = levelObject, .SceneObject = &taken});
  if (!interactedObj) return;  // refused
  SetCursorState(CursorState::Grab);
  isHoldingObject = true;
  isHoldingDragObject = dynamic_cast<DragObjectBase*>(levelObject);
  if (levelObject && !levelObject->grabbable) AutoReleaseGrab();
}

// A near miss counts: the topmost object within reach, unless the point lies in it after all.
Collider* GameCursor::LevelObjectWithinRange(Vec2 point) const {
  std::vector<Collider*> near;
  for (LevelObject* levelObject : LevelInterface::Active()->allLevelObjects()) {
    Collider* collider = levelObject ? levelObject->collider : nullptr;
    bool counts = collider && collider->IsEnabled() && levelObject->object().IsActive() &&
                  levelObject->Interactable() && GetClickLayerMask().Has(collider->object().Layer());
    float distance = counts ? Length(collider->ClosestPoint(point) - point) : 0;
    if (distance > 0 && distance <= grabbableDistance && !Helpers::Contains(near, collider)) near.push_back(collider);
  }
  return GetTopHit(near);
}

void GameCursor::GrabUI() {
  std::vector<SceneObject*> items = PointerOverUIObjectsWithTag(kGrabbable);
  if (items.empty()) return;
  interactedObj = items.front();
  isHoldingObject = true;
  isHoldingDragObject = items.front()->GetInParents<DragObjectUI>();
  const MenuManager* menus = MenuManager::Instance();
  Menu* menu = menus ? menus->ActiveMenu() : nullptr;
  for (SceneObject* item : items) {
    if (auto* rect = item->Get<RectTransform>())
      GameEventManager::AddGameEvent<GameEvent_MenuItemGrabbed>({.Menu = menu, .MenuItem = rect});
    else LogError("Cannot grab UI element that is missing a rect transform.");
  }
  SetCursorState(CursorState::Grab);
}

void GameCursor::Release() {
  if (!interactedObj)
    return LogError("Should not call Game Cursor to release what they're holding if they aren't holding anything.");
  ReleaseAnyHeldObject();
  Reset(false);
}

void GameCursor::ReleaseAnyHeldObject() {
  TheTweens.Cancel(m_grabReleaseDelayedCall);  // it was not for what is taken next
  if (SceneObject* held = interactedObj) {
    interactedObj = nullptr;
    auto* levelObject = held->GetInParents<LevelObject>(Inactive::Included);
    GameEventManager::AddGameEvent<GameEvent_ObjectClickReleased>(
        {.LevelObject = levelObject, .SceneObject = levelObject ? nullptr : held});
  }
  isHoldingObject = isHoldingDragObject = false;
}

void GameCursor::AutoReleaseGrab(float delay) {
  TheTweens.Cancel(m_grabReleaseDelayedCall);
  m_grabReleaseDelayedCall = TheTweens.Call(delay, {this, [this] {
                                                      if (isHoldingObject && interactedObj) Release();
                                                    }});
}

void GameCursor::ReleaseAndCenterCursor() {
  ReleaseAnyHeldObject();
  UpdateCursorScreenPosition({std::floor(Camera::screen.x / 2), std::floor(Camera::screen.y / 2)});
}

void GameCursor::SetInitialLevelPickupIndex(GameEventData& details) {
  if (!details.LevelInterface) return;
  const std::vector<Ref<LevelObject>>& levelObjects = details.LevelInterface->allLevelObjects();
  int highest = std::numeric_limits<int>::min();
  for (LevelObject* levelObject : levelObjects) {
    if (!levelObject)
      LogError("Null entry was found in AllLevelObjects list. This level will not function properly as a result.");
    else if (levelObject->renderer) highest = std::max(highest, levelObject->renderer->sortingOrder);
  }
  SetPickupLayerIndex(std::max(static_cast<int>(levelObjects.size()), highest));
}
