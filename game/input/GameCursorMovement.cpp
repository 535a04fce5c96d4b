// How the cursor moves, and with which device.
#include "engine/core/Clock.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/maths/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/input/PadloomPlayer.h"
#include "game/menus/MenuManager.h"

// ---- The device in use

void GameCursor::CheckDevice() {
  bool isTouched = ::Input::Exists() && !::Input::Get().Touches().empty();
  if (isTouched) return SetTouchDevice(true);
  bool usesOther = MovementAxis() != Vec2() || PadloomPlayer::GetAnyButtonDown() ||
                   InputHelpers::InputSelectHorizontal() != 0 || InputHelpers::InputSelectVertical() != 0;
  if (!isTouchDevice || !usesOther) return;
  if (joystickController()) ReleaseAndCenterCursor();
  else ReleaseAnyHeldObject();  // the pointer is where the mouse is
  SetTouchDevice(false);
}

void GameCursor::SetTouchDevice(bool isTouch) {
  isTouchDevice = isTouch;
  if (cursorSprite) cursorSprite->object().SetActive(!isTouch);
}

void GameCursor::HandleSeveralFingers() {
  if (!::Input::Exists()) return;
  bool areSeveral = ::Input::Get().Touches().size() > 1;
  if (areSeveral) {  // they are for the view
    ReleaseAnyHeldObject();
    isPressTaken = false;
  }
  Pointer()->enabled = !areSeveral;
}

bool GameCursor::joystickController() const {
  const Controller* controller = PadloomPlayer::ActiveController();
  return !controller || controller->type != Controller::Type::Mouse;
}

void GameCursor::ControllerChanged() {
  Controller* controller = PadloomPlayer::ActiveController();
  constexpr int firstMovement = 10, lastMovement = 17;
  for (int action = firstMovement; action <= lastMovement; ++action)
    ::Input::Get().LetJoysticksDrive(action, controller && controller->type == Controller::Type::Joystick);
  bool isFinger = controller && controller->type == Controller::Type::Custom;
  if (isFinger) {
    ReleaseAnyHeldObject();  // which would jump to it
    SetTouchDevice(true);    // before menus hide what only mouse and finger need
  }
  SetCursorSpeed(joystickController() ? joystickSensitivity : 0);
  GameEventManager::AddGameEvent<GameEvent_ControllerChanged>({.Controller = controller});
}

Vec2 GameCursor::rawCursorPos() { return ::Input::Exists() ? ::Input::Get().MousePosition() : Vec2(); }
bool GameCursor::CursorIsWithinWindow() const { return Helpers::PointIsWithinWindow(rawCursorPos()); }

bool GameCursor::CursorIsOutOfBounds() const {
  if (joystickController() || !Camera::Main()) return false;
  if (::Input::Exists() && !::Input::Get().IsMouseInWindow()) return true;
  constexpr float rounding = 0.001f;  // the screen's own edge is still inside
  return !Helpers::WorldScreenBounds().Flat().Grown(rounding).Contains(Helpers::ScreenToWorld(rawCursorPos()));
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

// ---- Where it is

Vec2 GameCursor::MovementAxis() { return {InputHelpers::InputMoveHorizontal(), InputHelpers::InputMoveVertical()}; }

// A key knows no half way, so the hand starts slowly: a tap is a small step, as exact aiming needs.
float GameCursor::SpeedOfKeys() const {
  const Controller* device = PadloomPlayer::ActiveController();
  if (!device || device->type != Controller::Type::Keyboard) return 1;
  constexpr float kSlowest = 0.1f, kUntilFull = 0.8f;  // of its speed; seconds
  const float part = Clamp01(m_movingFor / kUntilFull);
  return Lerp(kSlowest, 1, part * part);
}

void GameCursor::HandleMovement() {
  const MenuManager* menus = MenuManager::Instance();
  const bool areKeysTaken = menus && menus->ArrowsChoose();
  Vec2 axes = areKeysTaken ? Vec2() : MovementAxis();
  bool starts = !isCursorMoving && axes != Vec2(), stops = isCursorMoving && axes == Vec2();
  isCursorMoving = axes != Vec2();
  const bool goesOn = Vec2::Dot(axes, snapDirection) > 0;
  m_movingFor = goesOn ? m_movingFor + TheClock.realFrame : 0;
  if (starts) TheTweens.Cancel(m_cursorMoveTween);  // the player knows better
  if (stops && !isTouchDevice) GameEventManager::AddGameEvent<GameEvent_CursorIdleStart>({.Position = snapDirection});
  snapDirection = axes;

  if (!Pointer() || !joystickController()) return;
  bool isFineTuned = InputHelpers::FineTuningSelection();
  if (isFineTuned && Pointer()->speed != fineTunedSpeed) InputHelpers::wasFineTuned = true;
  SetCursorSpeed(areKeysTaken ? 0 : isFineTuned ? fineTunedSpeed : joystickSensitivity * SpeedOfKeys());
}

void GameCursor::OnScreenPositionChanged() {
  const Camera* camera = Camera::Main();
  if (!Pointer() || !camera) return;
  cursorScreenPos = Pointer()->Position();
  cursorWorldPos = camera->ScreenToWorld(cursorScreenPos);
  cursorUIPos = Helpers::screenSize() * (Camera::ScreenToViewport(cursorScreenPos) - Vec2{0.5f, 0.5f});
  if (!cursorActive()) return;
  const SceneObject* parent = object().Parent();
  bool isOnScreen = parent && parent->Get<Canvas>();  // a canvas moves with the view later in the frame
  if (isOnScreen) object().SetLocalPosition(Vec3(cursorUIPos, object().LocalPosition().z));
  else object().SetPosition(Vec3(cursorWorldPos, object().Position().z));
}

void GameCursor::UpdateCursorScreenPosition(Vec2 cursorPos) {
  if (Pointer()) Pointer()->SetPosition(cursorPos);
}
Vec2 GameCursor::GetCursorScreenPosition() const { return Pointer() ? Pointer()->Position() : Vec2(); }

void GameCursor::SetCursorPosition(Vec2 cursorPosition, bool isCanvasPoint, bool cancelIfHoldingObj) {
  TheTweens.Cancel(m_cursorMoveTween);
  const Camera* camera = Camera::Main();
  if (!Pointer() || !camera) return;
  Vec2 from = Pointer()->Position(), to = isCanvasPoint ? cursorPosition : camera->WorldToScreen(cursorPosition);
  m_goal = cancelIfHoldingObj ? std::nullopt : std::optional(to);
  auto step = [this, from, to, cancelIfHoldingObj](float part, float) {
    if (cancelIfHoldingObj && isHoldingObject) TheTweens.Cancel(m_cursorMoveTween);
    else UpdateCursorScreenPosition(Lerp(from, to, part));
  };
  m_cursorMoveTween =
      TheTweens.Value(0, 1, cursorSelectionSpeed, {.realTime = true, .onStep = {this, step}, .on = &object()});
}

// Whoever presses on the way means what the hand is going to, not what it passes.
void GameCursor::Arrive() {
  if (!m_goal || !CursorIsPositioning()) return;
  TheTweens.Cancel(m_cursorMoveTween);
  UpdateCursorScreenPosition(*m_goal);
}

void GameCursor::SetCursorSpeed(float speed) {
  if (Pointer()) Pointer()->speed = speed;
}

void GameCursor::SetCursorSensitivity(float sensitivity) {
  joystickSensitivity = sensitivity;
  if (joystickController()) SetCursorSpeed(sensitivity);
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
  // Before there is a game, the only question is which save it goes on with.
  if (!SaveSystem::HasData()) return MenuManager::Instance() && !GameManager::Instance() && joystickController();
  return SaveSystem::data->playerPrefs.quickSelect && joystickController();
}
