#pragma once
#include "engine/core/Tweens.h"

// How something in a dance gets from one place, angle or size to another.
struct TweenDescription {
  float time = 0.5f;  // seconds, as is the delay
  float delay = 0;
  Ease type = Ease::InOutQuad;
  float overshoot = 1;
  bool forceImmediate = false;  // a move begins at once, and not with the next step
  RECORD(time, delay, type, overshoot, forceImmediate)

  TweenOptions Options(Callback<> onComplete = {}) const {
    return {.ease = type, .overshoot = overshoot, .delay = delay, .onComplete = std::move(onComplete)};
  }
  TweenDescription After(float seconds) const {
    TweenDescription later = *this;
    later.delay += seconds;
    return later;
  }
};
