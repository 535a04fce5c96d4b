#pragma once
#include "engine/core/Component.h"

class Animator;

// Starts some of several animators, each at a speed of its own. Those that have played to their end are switched off,
// and rest at their start until their next turn.
struct AnimationStarter {
  std::string trigger;         // of the state that they play, which has the same name
  std::string speedParameter;  // of that state
  int probability = 3;         // one that rests begins n - 1 times out of n
  float multiplier = 1;        // of the speed, which lies between a quarter and 1
  bool isRandom = false;       // then between these instead
  Vec2 multipliers{1, 1};

  static void Rest(const std::vector<Ref<Animator>>& animators);
  void StartSome(const std::vector<Ref<Animator>>& animators) const;
};
