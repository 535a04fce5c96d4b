#pragma once
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"

// co_await Ended(MoveAnchoredY(letter, 1200, 1));  goes on once that has ended, however it does; at once for none.
inline auto Ended(TweenId tween) {
  return Until([tween] { return !TheTweens.IsRunning(tween); });
}
