#include "engine/input/Joystick.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"

std::string Joystick::NameOf(SDL_GameControllerType kind, const char* given) {
  switch (kind) {
    case SDL_CONTROLLER_TYPE_XBOX360: return "XInput";
    case SDL_CONTROLLER_TYPE_XBOXONE: return "Xbox One Controller";
    case SDL_CONTROLLER_TYPE_PS4: return "Sony Dual Shock 4";
    case SDL_CONTROLLER_TYPE_PS5: return "Sony Dual Sense";
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO: return "Pro Controller";
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_LEFT: return "Joy-Con (L)";
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT: return "Joy-Con (R)";
    case SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_PAIR: return "Joy-Con (Dual)";
    default: return given ? given : "Controller";
  }
}

Joystick::Joystick(SDL_GameController* device)
    : Controller(Type::Joystick, NameOf(SDL_GameControllerGetType(device), SDL_GameControllerName(device))),
      m_device(device),
      m_id(SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(device))) {}

Joystick::~Joystick() {
  StopVibration();
  SDL_GameControllerClose(m_device);
}

int Joystick::MotorCount() const {
  if (SDL_GameControllerHasRumbleTriggers(m_device)) return 4;
  return SDL_GameControllerHasRumble(m_device) ? 2 : 0;
}

void Joystick::SetVibration(int motor, float level, float seconds) {
  if (motor < 0 || motor >= MotorCount()) return;
  m_motors[motor] = {Clamp01(level), TheClock.realNow + std::max(seconds, 0.0f)};
  Send();
}

void Joystick::StopVibration() {
  for (Motor& motor : m_motors) motor = {};
  Send();
}

void Joystick::BeginFrame() {
  Controller::BeginFrame();
  bool hasEnded = false;
  for (Motor& motor : m_motors)
    if (motor.level > 0 && motor.end <= TheClock.realNow) motor = {}, hasEnded = true;
  if (hasEnded) Send();
}

// The device stops by itself, should the game hang meanwhile.
void Joystick::Send() {
  Uint16 levels[kMotors];
  double end = TheClock.realNow;
  for (int i = 0; i < kMotors; ++i) {
    levels[i] = static_cast<Uint16>(m_motors[i].level * 0xFFFF);
    end = std::max(end, m_motors[i].end);
  }
  Uint32 milliseconds = static_cast<Uint32>((end - TheClock.realNow) * 1000) + 100;
  SDL_GameControllerRumble(m_device, levels[0], levels[1], milliseconds);
  if (MotorCount() > 2) SDL_GameControllerRumbleTriggers(m_device, levels[2], levels[3], milliseconds);
}
