#pragma once
#include <SDL_events.h>

#include <deque>
#include <memory>
#include <set>

#include "engine/core/Single.h"
#include "engine/input/InputAction.h"
#include "engine/input/Joystick.h"
#include "engine/input/VirtualPointer.h"

// A finger on the screen.
struct Touch {
  Vec2 position;  // as the pointer's
  Vec2 movement;  // since the last frame
};

// All that the player does with mouse, keyboard, fingers and game controllers. What the devices drive is written in
// input/controls.json: named actions, each a button, an axis or both. Answers hold for the whole frame.
class Input : public Single<Input> {
 public:
  Input();  // from here on it has its turn in the world's frame
  ~Input();
  void Take(const SDL_Event& event);  // from the program's loop, before each frame

  // A name that is not in controls.json is logged, once, and reads as left alone.
  const InputAction& Action(const std::string& name);
  void LetJoysticksDrive(int actionId, bool drive);

  VirtualPointer pointer;
  const std::vector<Touch>& Touches() const { return m_touches; }
  Vec2 MousePosition() const { return m_mouse; }  // also beyond the pointer's own
  bool IsMouseInWindow() const { return m_isMouseInWindow; }
  float Wheel() const { return m_mouseDevice.Value(kWheel); }  // notches in this frame, away from the player
  bool Key(const char* name) const;                            // is held: "Left Shift", "S"
  bool KeyDown(const char* name) const;                        // in this frame

  // The device that the player used last; none at the start. When a joystick is pulled out, the one before it.
  Controller* ActiveController() const { return m_active; }
  BoundEvent<> activeControllerChanged;
  std::vector<Joystick*> Joysticks() const;  // in the order of plugging in

 private:
  struct Finger {
    SDL_FingerID id;
    Vec2 began, position, lastPosition;
    bool isNew = true, isUp = false;
    Vec2 At() const { return isNew ? began : position; }
  };

  void BeginFrame();
  void MoveFingers();
  void MovePointer();
  void Use(Controller& device);
  void UseMouse();
  void TakeFinger(const SDL_TouchFingerEvent& event);
  void PlugIn(int index);
  void PullOut(SDL_JoystickID id);
  Joystick* FindJoystick(SDL_JoystickID id) const;
  void ReleaseAll();

  InputMapping m_mapping;
  std::set<std::string> m_unknownActions;
  Controller m_keyboard{Controller::Type::Keyboard, "Keyboard"};
  Controller m_mouseDevice{Controller::Type::Mouse, "Mouse"};
  Controller m_touchScreen{Controller::Type::Custom, "Touch Screen"};
  std::vector<std::unique_ptr<Joystick>> m_joysticks;
  std::vector<Controller*> m_devices;   // all of them
  std::vector<Controller*> m_lastUsed;  // the latest at the end
  Ref<Controller> m_active;             // as everybody has been told

  std::vector<Finger> m_fingers;
  std::vector<Touch> m_touches;
  Vec2 m_mouse;
  std::deque<Vec2> m_clicks;    // where its button went down or up, as far as no frame has seen it
  bool m_wasMouseUsed = false;  // since the last frame
  bool m_isMouseInWindow = true;
};
