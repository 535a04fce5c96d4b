#pragma once
#include "engine/input/Input.h"

// The one player's controllers and named actions. Before there is any input, everything is left alone.
class PadloomPlayer {
 public:
  using ButtonQuery = bool InputAction::*;
  using ValueQuery = float InputAction::*;

  static bool playerActive() { return Input::Exists(); }
  static Input* Player() { return playerActive() ? &Input::Get() : nullptr; }
  static ::Joystick* Joystick();  // the first one; null when none is plugged in

  static Controller* ActiveController() { return playerActive() ? Input::Get().ActiveController() : nullptr; }

  // Any query about an action: Custom("Grab", &InputAction::longPress).
  static bool Custom(const std::string& actionName, ButtonQuery query);
  static float Custom(const std::string& actionName, ValueQuery query);

  static bool GetButton(const std::string& actionName) { return Custom(actionName, &InputAction::held); }
  static bool GetButtonDown(const std::string& actionName) { return Custom(actionName, &InputAction::down); }
  static bool GetButtonUp(const std::string& actionName) { return Custom(actionName, &InputAction::up); }
  static float GetAxis(const std::string& actionName) { return Custom(actionName, &InputAction::axis); }
  static float GetAxisRaw(const std::string& actionName) { return Custom(actionName, &InputAction::rawAxis); }

  // Any button of the active controller.
  static bool GetAnyButton() { return ActiveController() && ActiveController()->AnyButton(); }
  static bool GetAnyButtonDown() { return ActiveController() && ActiveController()->AnyButtonDown(); }
  static bool GetAnyButtonUp() { return ActiveController() && ActiveController()->AnyButtonUp(); }
};
