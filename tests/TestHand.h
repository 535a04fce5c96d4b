#pragma once
#include <SDL.h>

#include "engine/maths/Vector.h"

// The player's hand in a test. What it does reaches the game on the way that the real devices take, and counts from the
// next frame. Places are pixels from the lower left corner. Keys and the parts of the pad have SDL's names.
class TestHand {
 public:
  ~TestHand() { PullOut(); }

  void MoveMouse(Vec2 to);
  void PressMouse(int button = SDL_BUTTON_LEFT) { MouseButton(button, true); }
  void ReleaseMouse(int button = SDL_BUTTON_LEFT) { MouseButton(button, false); }
  void TurnWheel(float notches);
  void LeaveWindow();  // until the mouse moves again

  void PressKey(const char* name) { Key(name, true); }
  void ReleaseKey(const char* name) { Key(name, false); }

  void Touch(Vec2 at, int finger = 0) { Finger(SDL_FINGERDOWN, at, finger); }
  void Slide(Vec2 to, int finger = 0) { Finger(SDL_FINGERMOTION, to, finger); }
  void Lift(Vec2 at, int finger = 0) { Finger(SDL_FINGERUP, at, finger); }

  void PlugIn(const char* name = "Pro Controller", bool hasMotors = true);
  void PullOut();
  void PressPad(const char* button) { PadButton(button, true); }
  void ReleasePad(const char* button) { PadButton(button, false); }
  void Push(const char* axis, float to);  // -1 to 1; down and right are positive
  float heavyMotor = 0, lightMotor = 0;   // what the pad was last told, 0 to 1

 private:
  void MouseButton(int button, bool isDown);
  void Key(const char* name, bool isDown);
  void Finger(Uint32 type, Vec2 at, int finger);
  void PadButton(const char* button, bool isDown);
  void Deliver();  // what SDL has noticed

  SDL_Joystick* m_pad = nullptr;
  Vec2 m_mouse;
};
