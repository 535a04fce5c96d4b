#pragma once
#include <map>
#include <string>

#include "engine/core/Settings.h"

// A device that the player uses. It is made of parts, such as a key, a stick's axis or a mouse's wheel, each with a
// value: a button's is 0 or 1, a stick's -1 to 1. What it tells is of the present frame. Whatever is pressed or let go
// between two frames is seen in one, however few there are.
class Controller : public Object {
 public:
  INNER_ENUM(Type, Keyboard, Mouse, Joystick, Custom)  // the touch screen is Custom

  const Type type;
  const std::string name;
  Controller(Type type, std::string name) : type(type), name(std::move(name)) {}

  float Value(int part) const;
  bool IsDown(int part) const { return Value(part) > 0; }
  bool WentDown(int part) const;

  bool AnyButton() const { return m_any; }
  bool AnyButtonDown() const { return m_anyDown; }  // in this frame
  bool AnyButtonUp() const { return m_anyUp; }

  // ---- What the device reports
  void Press(int button, bool isDown);
  void Turn(int axis, float value);
  void Move(int part, float by);  // of what has no place of its own, such as a wheel
  void Release();                 // everything
  virtual void BeginFrame();

 private:
  struct Part {
    bool isButton = false, wasPressed = false, wasReleased = false;
    float value = 0, movement = 0;  // reported since the last frame
    float shown = 0, shownBefore = 0;
  };
  std::map<int, Part> m_parts;
  bool m_any = false, m_anyDown = false, m_anyUp = false;
};

// The parts of the devices. A key is its SDL_Scancode, a mouse's button its SDL_BUTTON, a joystick's button its
// SDL_GameControllerButton.
inline constexpr int kMouseX = 100, kMouseY = 101, kWheel = 102, kFinger = 103;
inline constexpr int kFirstAxis = 200;  // then by SDL_GameControllerAxis
