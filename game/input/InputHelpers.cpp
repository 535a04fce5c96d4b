#include "game/input/InputHelpers.h"

#include <cmath>
#include <regex>

#include "engine/input/Input.h"
#include "game/input/GameCursor.h"

float InputHelpers::TouchZoom() {
  if (!Input::Exists() || Input::Get().Touches().size() != 2) return 0;
  const std::vector<Touch>& touches = Input::Get().Touches();
  const Vec2 now = touches[1].position - touches[0].position;
  const Vec2 before = now - (touches[1].movement - touches[0].movement);
  return (Length(now) - Length(before)) * 0.01f;
}

// ---- Choosing an object

static constexpr float kQuickSelectThreshold = 0.075f;

bool InputHelpers::SelectInDirection() {
  return std::abs(InputSelectHorizontal()) > kQuickSelectThreshold ||
         std::abs(InputSelectVertical()) > kQuickSelectThreshold;
}
bool InputHelpers::SelectHorizontal() {
  return SelectInDirection() && std::abs(InputSelectHorizontal()) > std::abs(InputSelectVertical());
}
bool InputHelpers::SelectVertical() {
  return SelectInDirection() && std::abs(InputSelectVertical()) > std::abs(InputSelectHorizontal());
}

bool InputHelpers::SelectUp() { return (SelectInDirection() && InputSelectVertical() > 0) || InputSelectUp() > 0; }
bool InputHelpers::SelectDown() { return (SelectInDirection() && InputSelectVertical() < 0) || InputSelectDown() < 0; }
bool InputHelpers::SelectLeft() {
  return (SelectInDirection() && InputSelectHorizontal() < 0) || InputSelectLeft() < 0;
}
bool InputHelpers::SelectRight() {
  return (SelectInDirection() && InputSelectHorizontal() > 0) || InputSelectRight() > 0;
}

bool InputHelpers::IsQuickSelection() {
  return InputPrevObjAxis() > 0 || InputNextObjAxis() > 0 || SelectInDirection();
}
bool InputHelpers::FineTuningSelection() { return InputNextObj() && InputPrevObj(); }

// ---- Controllers

InputHelpers::ControlType InputHelpers::GetControlType(Controller::Type type) {
  if (GameCursor* cursor = GameCursor::Input(); cursor && cursor->isTouchDevice) return ControlType::Touch;
  switch (type) {
    case Controller::Type::Keyboard: return ControlType::Keyboard;
    case Controller::Type::Mouse: return ControlType::Mouse;
    case Controller::Type::Joystick: return ControlType::Joystick;
    case Controller::Type::Custom: return ControlType::Custom;
  }
  return ControlType::None;
}

InputHelpers::JoystickModel InputHelpers::GetJoystickModel(const std::string& controllerName) {
  static const std::regex decoration(
      "\\sGamepad\\s\\d+|[()-]|\xEF\xBF\xBD| ");  // the letter is a replacement character
  static constexpr const char* models[] = {
      "XInput",        "XboxOneController", "SonyDualShock4", "SonyDualSense", "NintendoSwitchConsole",
      "ProController", "JoyConL",           "JoyConR",        "JoyConDual"};
  const std::string name = std::regex_replace(controllerName, decoration, "");
  for (std::size_t i = 0; i < std::size(models); ++i)
    if (name == models[i]) return static_cast<JoystickModel>(i);
  return JoystickModel::Unknown;
}

bool InputHelpers::CurrentInputSupportsVibration() {
  Controller* active = PadloomPlayer::ActiveController();
  Joystick* joystick = PadloomPlayer::Joystick();
  return active && GetControlType(active->type) != ControlType::Mouse && joystick && joystick->SupportsVibration();
}
