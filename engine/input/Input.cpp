/*
 * Turns SDL's events into answers that hold for a whole frame. Take files each event with its
 * device, or in the lists of clicks and fingers, and keeps the devices ordered by last use. In the
 * world's frame, BeginFrame then brings the devices up to date first, the actions that read them
 * next, and last the pointer and the touches. The order counts, since the pointer is pushed by
 * actions and reads fingers before MoveFingers ends their being new. A world has to exist before
 * this is made.
 */
#include "engine/input/Input.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/content/ContentValue.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"
#include "engine/render/Camera.h"

Input::Input() : m_devices{&m_keyboard, &m_mouseDevice, &m_touchScreen} {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is no mouse, and the other way round
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  if (SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER)) LogWarning(std::string("no game controllers: ") + SDL_GetError());

  ReadFile("input/controls.json", [this](const ContentValue& top) { Read(top, m_mapping); });
  World::Get().input = [this] { BeginFrame(); };
}

Input::~Input() {
  // The world may have gone first. If it is still there, its callback holds this object and has to
  // be cleared.
  if (World::Exists()) World::Get().input = nullptr;
  m_joysticks.clear();
  SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

// ---- What is asked

const InputAction& Input::Action(const std::string& name) {
  for (const InputAction& action : m_mapping.actions)
    if (action.name == name) return action;
  if (m_unknownActions.insert(name).second) {
    std::vector<std::string> names;
    for (const InputAction& action : m_mapping.actions) names.push_back(action.name);
    LogError(NotKnown("input action", name, names));
  }
  static const InputAction none;
  return none;
}

void Input::LetJoysticksDrive(int actionId, bool drive) {
  for (InputAction& action : m_mapping.actions)
    if (action.id == actionId) action.followsJoystick = drive;
}

bool Input::Key(const char* name) const { return m_keyboard.IsDown(SDL_GetScancodeFromName(name)); }
bool Input::KeyDown(const char* name) const { return m_keyboard.WentDown(SDL_GetScancodeFromName(name)); }

std::vector<Joystick*> Input::Joysticks() const {
  std::vector<Joystick*> joysticks;
  for (auto& joystick : m_joysticks) joysticks.push_back(joystick.get());
  return joysticks;
}

// ---- The frame

void Input::BeginFrame() {
  for (Controller* device : m_devices) device->BeginFrame();
  Controller* active = m_lastUsed.empty() ? nullptr : m_lastUsed.back();
  if (active != m_active) {
    m_active = active;
    activeControllerChanged();
  }
  for (InputAction& action : m_mapping.actions) action.BeginFrame(m_devices, m_mapping);
  MovePointer();
  MoveFingers();
}

// A click counts where it happened, however fast the hand moves on: the rest of the way follows in the next frame.
void Input::MovePointer() {
  // One click is taken per frame. Pressed at x 10 and let go at x 50 between two frames, the mouse
  // puts the pointer at 10 in the first and at 50 in the second, in step with the button, which
  // shows as down and then up.
  const Vec2 mouse = m_clicks.empty() ? m_mouse : m_clicks.front();
  if (!m_clicks.empty()) m_clicks.pop_front();
  if (!pointer.enabled) return;
  if (!m_fingers.empty()) pointer.SetPosition(m_fingers[0].At());
  else if (m_wasMouseUsed) pointer.SetPosition(mouse);  // a resting one leaves it to keys, sticks and the game
  m_wasMouseUsed = !m_clicks.empty() || !Same(mouse, m_mouse);

  Vec2 stick{Action(m_mapping.pointerX).joystickAxis, Action(m_mapping.pointerY).joystickAxis};
  if (pointer.speed <= 0 || Same(stick, {})) return;
  pointer.Push(stick);
}

// A finger that came and went between two frames is there for one.
void Input::MoveFingers() {
  std::erase_if(m_fingers, [](const Finger& finger) { return finger.isUp && !finger.isNew; });
  m_touches.clear();
  for (Finger& finger : m_fingers) {
    m_touches.push_back({finger.At(), finger.isNew ? Vec2() : finger.position - finger.lastPosition});
    // Has to come before isNew is cleared, as At gives began only until then. Landing at x 10 and
    // sliding to 30 before the frame shows 10 without movement, and the next frame 30 with a
    // movement of 20.
    finger.lastPosition = finger.At();
    finger.isNew = false;
  }
}

// ---- What the devices report

// SDL counts from the upper left corner, in units of the window that may be larger than pixels.
static Vec2 OnScreen(int x, int y, Uint32 window) {
  int width = 0, height = 0;
  if (SDL_Window* found = SDL_GetWindowFromID(window)) SDL_GetWindowSize(found, &width, &height);
  // In a window 800 by 600 with a screen of 1600 by 1200, the point 100, 100 becomes 200, 1000. An
  // unknown window leaves the scale at 1 and avoids a division by 0.
  Vec2 scale =
      width && height ? Camera::screen / Vec2{static_cast<float>(width), static_cast<float>(height)} : Vec2{1, 1};
  return {static_cast<float>(x) * scale.x, Camera::screen.y - static_cast<float>(y) * scale.y};
}

void Input::Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_KEYDOWN:
      // Else a key that is merely held would keep making the keyboard the last used device.
      if (event.key.repeat) break;
      Use(m_keyboard);
      [[fallthrough]];
    case SDL_KEYUP: m_keyboard.Press(event.key.keysym.scancode, event.type == SDL_KEYDOWN); break;

    case SDL_MOUSEMOTION: {
      Vec2 before = std::exchange(m_mouse, OnScreen(event.motion.x, event.motion.y, event.motion.windowID));
      m_mouseDevice.Move(kMouseX, m_mouse.x - before.x);
      m_mouseDevice.Move(kMouseY, m_mouse.y - before.y);
      UseMouse();
      break;
    }
    case SDL_MOUSEBUTTONDOWN:
      m_mouse = OnScreen(event.button.x, event.button.y, event.button.windowID);
      UseMouse();
      [[fallthrough]];
    case SDL_MOUSEBUTTONUP:
      m_clicks.push_back(m_mouse);
      m_mouseDevice.Press(event.button.button, event.type == SDL_MOUSEBUTTONDOWN);
      break;
    case SDL_MOUSEWHEEL:
      m_mouseDevice.Move(kWheel, event.wheel.preciseY);
      UseMouse();
      break;

    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: TakeFinger(event.tfinger); break;

    case SDL_CONTROLLERDEVICEADDED: PlugIn(event.cdevice.which); break;
    case SDL_CONTROLLERDEVICEREMOVED: PullOut(event.cdevice.which); break;
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      if (Joystick* joystick = FindJoystick(event.cbutton.which)) {
        joystick->Press(event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN);
        if (event.type == SDL_CONTROLLERBUTTONDOWN) Use(*joystick);
      }
      break;
    case SDL_CONTROLLERAXISMOTION:
      if (Joystick* joystick = FindJoystick(event.caxis.which)) {
        // SDL's axes run from -32768 to 32767, so the lowest would come out just below -1.
        float value = std::max(static_cast<float>(event.caxis.value) / 32767, -1.0f);
        joystick->Turn(kFirstAxis + event.caxis.axis, value);
        // Twice the dead zone, so that a barely touched stick does not become the active device:
        // with 0.2 it takes more than 0.4.
        if (std::abs(value) > 2 * m_mapping.deadZone) Use(*joystick);
      }
      break;

    case SDL_WINDOWEVENT:
      // What is let go while another window has the focus may never be reported here.
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) ReleaseAll();
      if (event.window.event == SDL_WINDOWEVENT_LEAVE) m_isMouseInWindow = false;
      if (event.window.event == SDL_WINDOWEVENT_ENTER) m_isMouseInWindow = true;
      break;
  }
}

void Input::Use(Controller& device) {
  if (!m_lastUsed.empty() && m_lastUsed.back() == &device) return;
  std::erase(m_lastUsed, &device);
  m_lastUsed.push_back(&device);
}

void Input::UseMouse() {
  m_isMouseInWindow = true;  // also when only its events tell
  m_wasMouseUsed = true;
  Use(m_mouseDevice);
}

void Input::TakeFinger(const SDL_TouchFingerEvent& event) {
  // SDL gives fingers from 0 to 1, counted from the top: 0.25 on a screen 1000 high is 750 from
  // the bottom.
  const Vec2 at = Vec2{event.x, 1 - event.y} * Camera::screen;
  // Lifted ones may still wait for their frame, and a new touch with the same id must not be
  // joined to them.
  auto finger = std::find_if(m_fingers.begin(), m_fingers.end(),
                             [&](const Finger& known) { return known.id == event.fingerId && !known.isUp; });
  if (finger == m_fingers.end()) {
    // Such as the movement of a finger that ReleaseAll has lifted; it has to touch the screen
    // anew.
    if (event.type != SDL_FINGERDOWN) return;
    finger = m_fingers.insert(finger, Finger{event.fingerId, at});
    Use(m_touchScreen);
  }
  finger->position = at;
  finger->isUp = event.type == SDL_FINGERUP;
  m_touchScreen.Press(kFinger,
                      std::any_of(m_fingers.begin(), m_fingers.end(), [](auto& known) { return !known.isUp; }));
}

void Input::PlugIn(int index) {
  // SDL sends a device index when plugging in but an instance id when pulling out, hence the two
  // kinds of argument.
  SDL_GameController* device = SDL_GameControllerOpen(index);
  if (!device) return LogWarning(std::string("a game controller does not answer: ") + SDL_GetError());
  m_joysticks.push_back(std::make_unique<Joystick>(device));
  m_devices.push_back(m_joysticks.back().get());
}

void Input::PullOut(SDL_JoystickID id) {
  Joystick* joystick = FindJoystick(id);
  if (!joystick) return;
  // The plain pointers go before the joystick they point to; BeginFrame would otherwise follow
  // them into freed memory.
  std::erase(m_devices, joystick);
  std::erase(m_lastUsed, joystick);
  std::erase_if(m_joysticks, [&](auto& known) { return known.get() == joystick; });
}

Joystick* Input::FindJoystick(SDL_JoystickID id) const {
  for (auto& joystick : m_joysticks)
    if (joystick->Id() == id) return joystick.get();
  return nullptr;
}

void Input::ReleaseAll() {
  for (Controller* device : m_devices) device->Release();
  for (Finger& finger : m_fingers) finger.isUp = true;
}
