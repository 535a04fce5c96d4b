#include "game/input/GameCursor.h"

#include <algorithm>
#include <limits>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"
#include "game/flow/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/input/InputHelpers.h"
#include "game/input/PadloomPlayer.h"
#include "game/input/ZoomManager.h"
#include "game/menus/MenuManager.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(GameCursor)

static constexpr const char* kGrabbable = "Grabbable";
static Ref<GameCursor> s_input;

static bool IsMainScene() { return World::Get().SceneName() == "MainScene"; }

GameCursor* GameCursor::Input() {
  if (!s_input && World::Exists()) s_input = World::Get().Find<GameCursor>();
  return s_input;
}

VirtualPointer* GameCursor::Pointer() { return ::Input::Exists() ? &::Input::Get().pointer : nullptr; }

void GameCursor::Created() {
  if (EventSystem::Exists())
    EventSystem::Get().collidersAt = [](Vec2 point) {
      std::vector<SceneObject*> objects;
      for (Collider* hit : GetSortedHits(Physics::Get().CollidersAt(point))) objects.push_back(&hit->object());
      return objects;
    };
  if (!Pointer()) return;
  Pointer()->moved.Add({this, &GameCursor::OnScreenPositionChanged});
  ::Input::Get().activeControllerChanged.Add({this, &GameCursor::ControllerChanged});
}

void GameCursor::Enabled() {
  GameEventManager::AddEventListener<GameEvent_LevelTransitionInComplete>(this,
                                                                          &GameCursor::SetInitialLevelPickupIndex);
}

void GameCursor::Disabled() {
  GameEventManager::RemoveEventListener<GameEvent_LevelTransitionInComplete>(this,
                                                                             &GameCursor::SetInitialLevelPickupIndex);
}

void GameCursor::Started() {
  ReleaseAndCenterCursor();
  isInTapToHold = SaveSystem::HasData() && SaveSystem::data->playerPrefs.tapToHold;
  if (cursorSprite) cursorSprite->object().SetActive(!isTouchDevice);
  SetCursorSensitivity(GetCursorSensitivityPref());
}

void GameCursor::Update() {
  CheckDevice();
  if (cursorState == CursorState::Hidden) {
    isHoldingDragObject = isHoveringObject = isHoldingObject = false;
    interactedObj = nullptr;
    return;
  }
  if (IsMainScene()) CheckBounds();
  UpdateCursorSprite();
  HandlePress();
  HandleMovement();
  if (Pointer()) {
    std::size_t fingers = ::Input::Get().Touches().size();
    if (fingers > 1) ReleaseAnyHeldObject();
    Pointer()->enabled = fingers < 2;
  }
  if (IsMainScene() && ZoomManager::Instance()) ZoomManager::Instance()->ZoomManagerUpdate();
  FeedInterface();
}

void GameCursor::FeedInterface() {
  if (EventSystem::Exists()) EventSystem::Get().MovePointer(cursorWorldPos, InputHelpers::InputGrab());
}

// ---- The device in use

void GameCursor::CheckDevice() {
  if (!Pointer()) return;
  bool isTouched = !::Input::Get().Touches().empty();
  bool usesKeysOrStick = Vec2{InputHelpers::InputMoveHorizontal(), InputHelpers::InputMoveVertical()} != Vec2() ||
                         PadloomPlayer::GetAnyButtonDown() || InputHelpers::InputSelectHorizontal() != 0 ||
                         InputHelpers::InputSelectVertical() != 0;
  if (isTouchDevice && !isTouched && usesKeysOrStick) {
    ReleaseAndCenterCursor();
    isTouchDevice = false;
  } else if (!isTouchDevice && isTouched) {
    isTouchDevice = true;
  } else {
    return;
  }
  if (cursorSprite) cursorSprite->object().SetActive(!isTouchDevice);
}

bool GameCursor::joystickController() const {
  const Controller* controller = PadloomPlayer::ActiveController();
  return !controller || controller->type != Controller::Type::Mouse;
}

void GameCursor::ControllerChanged() {
  Controller* controller = ::Input::Get().ActiveController();
  constexpr int firstMenuAction = 10, lastMenuAction = 17;
  for (int action = firstMenuAction; action <= lastMenuAction; ++action)
    ::Input::Get().LetJoysticksDrive(action, controller && controller->type == Controller::Type::Joystick);
  PadloomPlayer::SetActiveController(controller);
  if (controller && controller->type == Controller::Type::Mouse && isTouchDevice) {
    isTouchDevice = false;
    if (cursorSprite) cursorSprite->object().SetActive(true);
  }
  if (!controller) ReleaseAnyHeldObject();  // it was pulled out
  Pointer()->speed = joystickController() ? joystickSensitivity : 0;
  GameEventManager::AddGameEvent<GameEvent_ControllerChanged>({.Controller = controller});
}

bool GameCursor::CursorIsOutOfBounds() const {
  const Controller* controller = PadloomPlayer::ActiveController();
  return controller && controller->type == Controller::Type::Mouse &&
         Helpers::PointIsOutOfBounds(::Input::Get().MousePosition(), true);
}

void GameCursor::CheckBounds() {
  bool isOut = CursorIsOutOfBounds();
  if (isOut && cursorState != CursorState::OutOfBounds) {
    SaveCursorState();
    SetCursorState(CursorState::OutOfBounds);
  } else if (!isOut && cursorState == CursorState::OutOfBounds) {
    RestoreCursor();
  }
}

// ---- Grabbing and letting go

void GameCursor::HandlePress() {
  if (InputHelpers::InputGrabPress() && !interactedObj) {
    GameEventManager::AddGameEvent<GameEvent_OnClick>({.Position = cursorWorldPos});
    Grab();
  } else if (interactedObj && MayReleaseNow()) {
    Release();
  }
}

bool GameCursor::MayReleaseNow() const {
  const GameManager* game = GameManager::Instance();
  bool hasStateChanged = !cursorActive() || (IsMainScene() && game && m_currentState != game->GameState);
  bool pressed = InputHelpers::InputGrabPress(), released = InputHelpers::InputGrabRelease();
  if (!isInTapToHold) return released || hasStateChanged;
  if (isTouchDevice) return pressed || released || hasStateChanged;
  bool isMereButton = interactedObj->tag == kGrabbable && !isHoldingDragObject;
  return pressed || hasStateChanged || (released && isMereButton);
}

void GameCursor::Grab() {
  const GameManager* game = GameManager::Instance();
  if (!IsMainScene() || !game) return GrabUI();
  if (game->IsPlayingState()) GrabObject();
  else GrabUI();
  m_currentState = game->GameState;
}

void GameCursor::GrabObject() {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || !level->interactable()) return;
  std::vector<Collider*> candidates = GetSortedHits(Physics::Get().CollidersAt(cursorWorldPos, GetClickLayerMask()));
  if (candidates.empty())
    if (Collider* near = LevelObjectWithinRange(level->allLevelObjects())) candidates.push_back(near);
  for (Collider* candidate : candidates) {
    int layer = candidate->object().Layer();
    if (clickBlockLayer.Has(layer)) return;
    ClickTrigger* trigger = layer == LayerNamed("Trigger") ? candidate->object().Get<ClickTrigger>() : nullptr;
    if (trigger) {
      Ref<Collider> clicked = candidate;
      bool goesOn = trigger->allowClickPropogation;
      GameEventManager::AddGameEvent<GameEvent_TriggerClicked>({.Trigger = trigger});
      if (!goesOn || !clicked) return;
    }
    auto* levelObject = candidate->object().GetInParents<LevelObject>();
    if (!levelObject || levelObject->Interactable()) return Take(*candidate, levelObject);
  }
}

void GameCursor::Take(Collider& candidate, LevelObject* levelObject) {
  interactedObj = &candidate.object();
  SetPickupLayerIndex(layerIndex + 1);
  Ref<LevelObject> taken = levelObject;
  GameEventManager::AddGameEvent<GameEvent_ObjectClicked>({.LevelObject = levelObject, .SceneObject = interactedObj});
  SetCursorState(CursorState::Grab);
  isHoldingObject = true;
  isHoldingDragObject = dynamic_cast<DragObjectBase*>(static_cast<LevelObject*>(taken));
  if (taken && !taken->grabbable) AutoReleaseGrab();
}

// A near miss counts: the topmost object within reach, unless the point lies in it after all.
Collider* GameCursor::LevelObjectWithinRange(const std::vector<Ref<LevelObject>>& levelObjects) const {
  std::vector<Collider*> near;
  for (LevelObject* levelObject : levelObjects) {
    Collider* collider = levelObject ? levelObject->collider : nullptr;
    bool counts = collider && collider->IsEnabled() && levelObject->object().IsActive() &&
                  levelObject->Interactable() && GetClickLayerMask().Has(collider->object().Layer());
    float distance = counts ? Length(collider->ClosestPoint(cursorWorldPos) - cursorWorldPos) : 0;
    if (distance > 0 && distance <= grabbableDistance && !Helpers::Contains(near, collider)) near.push_back(collider);
  }
  return GetTopHit(near);
}

void GameCursor::GrabUI() {
  std::vector<SceneObject*> items = PointerOverUIObjectsWithTag(kGrabbable);
  if (items.empty()) return;
  interactedObj = items.front();
  isHoldingObject = true;
  isHoldingDragObject = items.front()->GetInParents<IPointerDrag>();
  const GameManager* game = GameManager::Instance();
  Menu* menu = game && game->menuManager ? game->menuManager->ActiveMenu() : nullptr;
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

// ---- The order in which things are picked up. It starts anew when it would leave the camera's depth.

void GameCursor::SetPickupLayerIndex(int pickupLayerIndex) {
  const Camera* camera = Camera::Main();
  int depth = camera ? static_cast<int>(std::abs(camera->object().Position().z)) : 0;
  layerIndex = depth ? pickupLayerIndex % depth : pickupLayerIndex;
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

// ---- Moving it

void GameCursor::HandleMovement() {
  Vec2 axes{InputHelpers::InputMoveHorizontal(), InputHelpers::InputMoveVertical()};
  bool moves = axes != Vec2();
  if (!moves && isCursorMoving) {
    if (!isTouchDevice) GameEventManager::AddGameEvent<GameEvent_CursorIdleStart>({.Position = snapDirection});
    isCursorMoving = false;
  } else {
    isCursorMoving = moves;
    snapDirection = axes;
  }
  if (!Pointer() || !joystickController()) return;
  if (!InputHelpers::FineTuningSelection()) {
    Pointer()->speed = joystickSensitivity;
  } else if (Pointer()->speed != fineTunedSpeed) {
    Pointer()->speed = fineTunedSpeed;
    InputHelpers::wasFineTuned = true;
  }
}

void GameCursor::OnScreenPositionChanged() {
  const Camera* camera = Camera::Main();
  if (!Pointer() || !camera) return;
  cursorScreenPos = Pointer()->Position();
  cursorWorldPos = camera->ScreenToWorld(cursorScreenPos);
  if (cursorActive()) object().SetPosition(Vec3(cursorWorldPos, object().Position().z));
}

void GameCursor::UpdateCursorScreenPosition(Vec2 cursorPos) {
  if (Pointer()) Pointer()->SetPosition(cursorPos);
}

void GameCursor::SetCursorPosition(Vec2 cursorPosition, bool isScreenPoint, bool cancelIfHoldingObj) {
  TheTweens.Cancel(m_cursorMoveTween);
  const Camera* camera = Camera::Main();
  if (!Pointer() || !camera) return;
  Vec2 from = Pointer()->Position(), to = isScreenPoint ? cursorPosition : camera->WorldToScreen(cursorPosition);
  auto step = [this, from, to, cancelIfHoldingObj](float part, float) {
    if (cancelIfHoldingObj && isHoldingObject) TheTweens.Cancel(m_cursorMoveTween);
    else UpdateCursorScreenPosition(Lerp(from, to, part));
  };
  m_cursorMoveTween =
      TheTweens.Value(0, 1, cursorSelectionSpeed, {.realTime = true, .onStep = {this, step}, .on = &object()});
}

void GameCursor::SetCursorSensitivity(float sensitivity) {
  joystickSensitivity = sensitivity;
  if (Pointer() && joystickController()) Pointer()->speed = sensitivity;
}

float GameCursor::GetCursorSensitivityPref() const {
  int chosen = SaveSystem::HasData() ? SaveSystem::data->playerPrefs.sensitivity : -1;
  int count = static_cast<int>(joystickSensitivityOptions.size());
  for (int index : {chosen, defaultSensitivityIndex})
    if (index >= 0 && index < count) return static_cast<float>(joystickSensitivityOptions[index].speed);
  return 1;
}

int GameCursor::SensitivityIndex() const {
  auto isPresent = [this](const Sensitivity& option) {
    return static_cast<float>(option.speed) == joystickSensitivity;
  };
  auto found = std::find_if(joystickSensitivityOptions.begin(), joystickSensitivityOptions.end(), isPresent);
  return found == joystickSensitivityOptions.end() ? defaultSensitivityIndex
                                                   : static_cast<int>(found - joystickSensitivityOptions.begin());
}

bool GameCursor::CursorAssistActive() const {
  return SaveSystem::HasData() && SaveSystem::data->playerPrefs.cursorAssist && joystickController();
}

bool GameCursor::QuickSelectActive() const {
  return SaveSystem::HasData() && SaveSystem::data->playerPrefs.quickSelect && joystickController();
}
