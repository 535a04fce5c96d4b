#pragma once

// Seconds. Game time stands still while `scale` is 0; real time does not.
struct Clock {
  static constexpr float kStep = 1 / 60.0f;     // of physics
  static constexpr float kLongestFrame = 0.1f;  // after a hang the game goes on from where it was

  float frame = 0;  // game time since the last frame; in a physics step, the step's length
  float realFrame = 0;
  double now = 0;
  double realNow = 0;
  float scale = 1;
  int frames = 0;  // since the start
};

extern Clock TheClock;
