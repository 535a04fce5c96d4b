#pragma once
#include <SDL_gamecontroller.h>

#include "engine/input/Controller.h"

// A game controller. Its motors are numbered: the heavy one, the light one, then those of the two triggers.
class Joystick : public Controller {
 public:
  explicit Joystick(SDL_GameController* device);
  ~Joystick() override;
  SDL_JoystickID Id() const { return m_id; }
  // By its kind, since makers name the same one differently; `given` where SDL doesn't know it.
  static std::string NameOf(SDL_GameControllerType kind, const char* given);

  int MotorCount() const;
  bool SupportsVibration() const { return MotorCount() > 0; }
  void SetVibration(int motor, float level, float seconds);  // a level above 1 counts as 1
  void StopVibration();

  void BeginFrame() override;

 private:
  static constexpr int kMotors = 4;
  struct Motor {
    float level = 0;
    double end = 0;  // in real time
  };
  void Send();

  SDL_GameController* m_device;
  SDL_JoystickID m_id;
  Motor m_motors[kMotors];
};
