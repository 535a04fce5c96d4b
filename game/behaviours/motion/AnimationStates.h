#pragma once
#include "engine/animation/StateBehaviour.h"

// What an animator's states can do when they are entered. Here a candle gets a flicker of its own:
//   "Burn": { "clip": "flicker", "behaviours": { "AnimationStartTime": { "randomizeStartTime": true } } }

// Ends the animator's object with the state's clip: smoke that has faded.
class AnimationAutoDestroy : public StateBehaviour {
 public:
  RECORD()
  void Entered(Animator& animator, float seconds) const override;
};

// Puts away what the animator's object belongs to: a curtain that has opened, with its rail.
class DisableOnEnter : public StateBehaviour {
 public:
  RECORD()
  void Entered(Animator& animator, float seconds) const override;
};

// Draws a number by which the animator's transitions choose what comes next.
class AnimationRandomEntry : public StateBehaviour {
 public:
  std::string parameterName;
  int numStates = 0;  // the number lies below that
  RECORD(parameterName, numStates)
  void Entered(Animator& animator, float seconds) const override;
};

// Begins somewhere within the clip, so that things with the same movement don't move alike.
class AnimationStartTime : public StateBehaviour {
 public:
  float normalizedStartTime = 0;  // from 0, the clip's start, to 1, its end
  bool randomizeStartTime = false;
  RECORD(normalizedStartTime, randomizeStartTime)
  void Entered(Animator& animator, float seconds) const override;
};
