#include "engine/input/InputAction.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/content/ContentValue.h"
#include "engine/core/Clock.h"

static int MousePart(const std::string& name) {
  constexpr std::pair<const char*, int> parts[] = {{"left", SDL_BUTTON_LEFT},
                                                   {"right", SDL_BUTTON_RIGHT},
                                                   {"middle", SDL_BUTTON_MIDDLE},
                                                   {"wheel", kWheel},
                                                   {"x", kMouseX},
                                                   {"y", kMouseY}};
  for (auto& [known, part] : parts)
    if (name == known) return part;
  return -1;
}

static int PadPart(const std::string& name) {
  SDL_GameControllerAxis axis = SDL_GameControllerGetAxisFromString(name.c_str());
  return axis == SDL_CONTROLLER_AXIS_INVALID ? SDL_GameControllerGetButtonFromString(name.c_str()) : kFirstAxis + axis;
}

static int KeyPart(const std::string& name) {
  SDL_Scancode code = SDL_GetScancodeFromName(name.c_str());
  return code == SDL_SCANCODE_UNKNOWN ? -1 : code;
}

void Read(const ContentValue& from, InputSource& source) {
  std::string text = from.json.isString() ? from.json.asString() : "";
  source.direction = text.starts_with('-') ? -1 : 1;
  if (source.direction < 0) text.erase(0, 1);
  const std::string device = text.substr(0, text.find(' ')),
                    name = text.substr(std::min(device.size() + 1, text.size()));
  if (device == "key") source.device = Controller::Type::Keyboard, source.part = KeyPart(name);
  else if (device == "mouse") source.device = Controller::Type::Mouse, source.part = MousePart(name);
  else if (device == "pad") source.device = Controller::Type::Joystick, source.part = PadPart(name);
  else if (text == "touch") source.device = Controller::Type::Custom, source.part = kFinger;
  else source.part = -1;
  if (source.part < 0)
    from.Expected("a part of a device, such as \"key Space\", \"mouse left\", \"touch\" or \"pad a\"");
}

// The rest of the way counts from 0 to 1.
static float WithoutDeadZone(float value, float deadZone) {
  return std::copysign(std::max(std::abs(value) - deadZone, 0.0f) / (1 - deadZone), value);
}

void InputAction::ReadDevices(const std::vector<Controller*>& devices, float deadZone) {
  float mouse = 0;
  rawAxis = joystickAxis = 0;
  for (const InputSource& source : from)
    for (Controller* device : devices) {
      if (device->type != source.device) continue;
      if (device->type == Controller::Type::Joystick && !followsJoystick) continue;
      float raw = device->Value(source.part) * source.direction;
      float value = source.part >= kFirstAxis ? WithoutDeadZone(raw, deadZone) : raw;
      rawAxis += raw;
      (device->type == Controller::Type::Mouse ? mouse : joystickAxis) += value;
    }
  joystickAxis = std::clamp(joystickAxis, -1.0f, 1.0f);
  axis = joystickAxis * (perSecond > 0 ? perSecond * TheClock.realFrame : 1) + mouse;
}

void InputAction::BeginFrame(const std::vector<Controller*>& devices, const InputMapping& mapping) {
  ReadDevices(devices, mapping.deadZone);
  const bool wasHeld = held, wasLong = longPress, wasDouble = doublePress;
  const double now = TheClock.realNow;
  held = axis > 0.5f;
  down = held && !wasHeld;
  up = !held && wasHeld;

  doublePressDown = down && m_mayDouble && now - m_pressed <= mapping.doublePress;
  doublePress = doublePressDown || (held && wasDouble);
  doublePressUp = !held && wasDouble;
  if (down) m_pressed = now, m_mayDouble = !doublePressDown;

  longPress = held && now - m_pressed >= mapping.longPress;
  longPressDown = longPress && !wasLong;
  longPressUp = !longPress && wasLong;
}
