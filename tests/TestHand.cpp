#include "tests/TestHand.h"

#include <cmath>
#include <stdexcept>

#include "engine/input/Input.h"
#include "engine/render/Camera.h"

static int FromTop(float y) { return static_cast<int>(std::lround(Camera::screen.y - y)); }

void TestHand::MoveMouse(Vec2 to) {
  m_mouse = to;
  SDL_Event event{SDL_MOUSEMOTION};
  event.motion.x = static_cast<int>(std::lround(to.x));
  event.motion.y = FromTop(to.y);
  Input::Get().Take(event);
}

void TestHand::MouseButton(int button, bool isDown) {
  SDL_Event event{isDown ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP};
  event.button.button = static_cast<Uint8>(button);
  event.button.x = static_cast<int>(std::lround(m_mouse.x));
  event.button.y = FromTop(m_mouse.y);
  Input::Get().Take(event);
}

void TestHand::LeaveWindow() {
  SDL_Event event{SDL_WINDOWEVENT};
  event.window.event = SDL_WINDOWEVENT_LEAVE;
  Input::Get().Take(event);
}

void TestHand::TurnWheel(float notches) {
  SDL_Event event{SDL_MOUSEWHEEL};
  event.wheel.preciseY = notches;
  Input::Get().Take(event);
}

void TestHand::Key(const char* name, bool isDown) {
  SDL_Event event{isDown ? SDL_KEYDOWN : SDL_KEYUP};
  event.key.keysym.scancode = SDL_GetScancodeFromName(name);
  if (event.key.keysym.scancode == SDL_SCANCODE_UNKNOWN) throw std::invalid_argument(name);
  Input::Get().Take(event);
}

void TestHand::Finger(Uint32 type, Vec2 at, int finger) {
  SDL_Event event{type};
  event.tfinger.fingerId = finger;
  event.tfinger.x = at.x / Camera::screen.x;
  event.tfinger.y = 1 - at.y / Camera::screen.y;
  Input::Get().Take(event);
}

// ---- The pad: SDL sees a device like any other

void TestHand::PlugIn(const char* name, bool hasMotors) {
  SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");  // a test's window is never in front
  SDL_VirtualJoystickDesc pad{SDL_VIRTUAL_JOYSTICK_DESC_VERSION, SDL_JOYSTICK_TYPE_GAMECONTROLLER};
  pad.naxes = SDL_CONTROLLER_AXIS_MAX;
  pad.nbuttons = SDL_CONTROLLER_BUTTON_MAX;
  pad.name = name;
  pad.userdata = this;
  if (hasMotors)
    pad.Rumble = [](void* hand, Uint16 heavy, Uint16 light) {
      static_cast<TestHand*>(hand)->heavyMotor = static_cast<float>(heavy) / 0xFFFF;
      static_cast<TestHand*>(hand)->lightMotor = static_cast<float>(light) / 0xFFFF;
      return 0;
    };
  int index = SDL_JoystickAttachVirtualEx(&pad);
  m_pad = index < 0 ? nullptr : SDL_JoystickOpen(index);
  if (!m_pad) throw std::runtime_error(SDL_GetError());
  Deliver();
}

void TestHand::PullOut() {
  if (!m_pad) return;
  SDL_JoystickID id = SDL_JoystickInstanceID(m_pad);
  SDL_JoystickClose(m_pad);
  m_pad = nullptr;
  for (int i = SDL_NumJoysticks() - 1; i >= 0; --i)
    if (SDL_JoystickGetDeviceInstanceID(i) == id) SDL_JoystickDetachVirtual(i);
  Deliver();
}

void TestHand::PadButton(const char* button, bool isDown) {
  if (SDL_JoystickSetVirtualButton(m_pad, SDL_GameControllerGetButtonFromString(button), isDown))
    throw std::invalid_argument(button);
  Deliver();
}

void TestHand::Push(const char* axis, float to) {
  if (SDL_JoystickSetVirtualAxis(m_pad, SDL_GameControllerGetAxisFromString(axis), static_cast<Sint16>(to * 32767)))
    throw std::invalid_argument(axis);
  Deliver();
}

void TestHand::Deliver() {
  SDL_Event event;
  while (SDL_PollEvent(&event))
    if (Input::Exists()) Input::Get().Take(event);
}
