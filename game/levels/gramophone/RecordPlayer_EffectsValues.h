#pragma once
#include "engine/audio/AudioGroup.h"
#include "engine/core/Component.h"

// What a gramophone makes of music: a group of the mixer that is slow, and as if in the next room, until somebody has
// seen to it.
class RecordPlayer_EffectsValues : public Component {
 public:
  AudioGroupName recordPlayerChannelKey = "Gramophone";
  float leftKnobStartValue = 1;   // speed; 1 is the right one
  float rightKnobStartValue = 1;  // loudness; below 1, which is the right one, its highs are lost, too
  SETTINGS(Component, recordPlayerChannelKey, leftKnobStartValue, rightKnobStartValue)

  void SetLeft(float value) const;
  void SetRight(float value) const;
  void Reset() const;
};
