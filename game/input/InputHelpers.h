#pragma once
#include "engine/core/Settings.h"
#include "game/input/PadloomPlayerActions.h"
#include "game/input/PadloomPlayerValue.h"

// What the player asks for, by name.
class InputHelpers {
 public:
  INNER_ENUM(ControlType, None, Mouse, Keyboard, Joystick, Touch, Custom)
  enum class JoystickModel {
    XInput,
    XboxOneController,
    SonyDualShock4,
    SonyDualSense,
    NintendoSwitchConsole,
    ProController,
    JoyConL,
    JoyConR,
    JoyConDual,
    Unknown
  };

  // ---- Buttons: held, pressed in this frame, released in this frame
  static bool InputGrab() { return Held(PadloomActions::Enter); }
  static bool InputGrabPress() { return Pressed(PadloomActions::Enter); }
  static bool InputGrabRelease() { return Released(PadloomActions::Enter); }
  static bool InputBack() { return Held(PadloomActions::Back); }
  static bool InputBackPress() { return Pressed(PadloomActions::Back); }
  static bool InputBackRelease() { return Released(PadloomActions::Back); }
  static bool InputStart() { return Held(PadloomActions::Start); }
  static bool InputStartPress() { return Pressed(PadloomActions::Start); }
  static bool InputStartRelease() { return Released(PadloomActions::Start); }
  static bool InputNextObj() { return Held(PadloomActions::NextObj); }
  static bool InputNextObjPress() { return Pressed(PadloomActions::NextObj); }
  static bool InputNextObjRelease() { return Released(PadloomActions::NextObj); }
  static bool InputPrevObj() { return Held(PadloomActions::PrevObj); }
  static bool InputPrevObjPress() { return Pressed(PadloomActions::PrevObj); }
  static bool InputPrevObjRelease() { return Released(PadloomActions::PrevObj); }
  static bool InputRightObj() { return Held(PadloomActions::RightObj); }
  static bool InputRightObjPress() { return Pressed(PadloomActions::RightObj); }
  static bool InputRightObjRelease() { return Released(PadloomActions::RightObj); }
  static bool InputLeftObj() { return Held(PadloomActions::LeftObj); }
  static bool InputLeftObjPress() { return Pressed(PadloomActions::LeftObj); }
  static bool InputLeftObjRelease() { return Released(PadloomActions::LeftObj); }

  // ---- Axes
  static float InputNextObjAxis() { return Axis(PadloomValue::NextObjAxis); }
  static float InputPrevObjAxis() { return Axis(PadloomValue::PrevObjAxis); }
  static float InputMoveUp() { return Axis(PadloomValue::MoveUp); }
  static float InputMoveDown() { return Axis(PadloomValue::MoveDown); }
  static float InputMoveRight() { return Axis(PadloomValue::MoveRight); }
  static float InputMoveLeft() { return Axis(PadloomValue::MoveLeft); }
  static float InputMoveHorizontal() { return Axis(PadloomValue::MoveHori); }
  static float InputMoveVertical() { return Axis(PadloomValue::MoveVert); }
  static float InputZoomAxis() { return Axis(PadloomValue::ZoomAxis); }
  static float TouchZoom();  // of two fingers that part; below 0 when they close
  static float InputSelectUp() { return Axis(PadloomValue::SelectUp); }
  static float InputSelectDown() { return Axis(PadloomValue::SelectDown); }  // below 0 when it is pushed
  static float InputSelectRight() { return Axis(PadloomValue::SelectRight); }
  static float InputSelectLeft() { return Axis(PadloomValue::SelectLeft); }  // likewise
  static float InputSelectHorizontal() { return Axis(PadloomValue::SelectHori); }
  static float InputSelectVertical() { return Axis(PadloomValue::SelectVert); }
  static float InputDpadHorizontal() { return PadloomPlayerValue::GetAxisRaw(PadloomValue::DPadH); }
  static float InputDpadVertical() { return PadloomPlayerValue::GetAxisRaw(PadloomValue::DPadV); }

  // ---- Choosing an object without pointing at it
  static bool SelectInDirection();  // with the stick
  static bool SelectHorizontal();   // more so than up or down
  static bool SelectVertical();
  static bool SelectUp();  // with the stick or a button
  static bool SelectDown();
  static bool SelectLeft();
  static bool SelectRight();
  static bool IsQuickSelection();
  static bool FineTuningSelection();        // both neighbour buttons are held, which slows the pointer
  static inline bool wasFineTuned = false;  // so the release of those two buttons chooses nothing

  // ---- Controllers
  static ControlType GetControlType(Controller::Type type);  // touch, while the player uses fingers
  static JoystickModel GetJoystickModel(const std::string& controllerName);
  static bool CurrentInputSupportsVibration();

 private:
  static bool Held(PadloomActions action) { return PadloomPlayerActions::GetButton(action); }
  static bool Pressed(PadloomActions action) { return PadloomPlayerActions::GetButtonDown(action); }
  static bool Released(PadloomActions action) { return PadloomPlayerActions::GetButtonUp(action); }
  static float Axis(PadloomValue value) { return PadloomPlayerValue::GetAxis(value); }
};
