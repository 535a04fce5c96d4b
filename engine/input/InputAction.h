#pragma once
#include <string>
#include <vector>

#include "engine/input/Controller.h"

// A part of a device that drives an action. Content writes "key Space", "mouse left", "mouse wheel", "touch", "pad a"
// or "pad leftx", and a minus before it where it pushes the other way: "-key Left". Keys and parts of a pad are named
// as SDL names them.
struct InputSource {
  Controller::Type device = Controller::Type::Keyboard;
  int part = 0;
  float direction = 1;
};
void Read(const ContentValue& from, InputSource& source);

struct InputMapping;

// Something that the player can do, whatever the device: a button, an axis, or both.
class InputAction {
 public:
  std::string name;
  int id = 0;
  std::vector<InputSource> from;
  float perSecond = 0;  // how far keys and sticks turn it, as a wheel's notches do; 0: its axis is where they are
  RECORD(name, id, from, perSecond)

  bool followsJoystick = true;

  float axis = 0, rawAxis = 0;  // raw: without the dead zone
  float joystickAxis = 0;       // without what the mouse says
  bool held = false, down = false, up = false;
  bool longPress = false, longPressDown = false, longPressUp = false;        // held, and when it becomes or ceases so
  bool doublePress = false, doublePressDown = false, doublePressUp = false;  // the second press of two

  void BeginFrame(const std::vector<Controller*>& devices, const InputMapping& mapping);

 private:
  void ReadDevices(const std::vector<Controller*>& devices, float deadZone);
  double m_pressed = 0;      // when it last went down
  bool m_mayDouble = false;  // the next press may be the second of two
};

// What input/controls.json says.
struct InputMapping {
  float deadZone = 0.15f;          // of a stick around its middle
  float longPress = 0.5f;          // seconds
  float doublePress = 0.3f;        // seconds from the first press to the second
  std::string pointerX, pointerY;  // the actions whose keys and sticks push the pointer
  std::vector<InputAction> actions;
  RECORD(deadZone, longPress, doublePress, pointerX, pointerY, actions)
};
