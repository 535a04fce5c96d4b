#include "game/levels/gramophone/RecordPlayer_EffectsValues.h"

#include <cmath>

#include "engine/audio/AudioMixer.h"
#include "engine/maths/Numbers.h"

REGISTER_COMPONENT(RecordPlayer_EffectsValues)

static AudioGroup* Find(const std::string& group) {  // also as the game ends
  return AudioMixer::Exists() ? AudioMixer::Get().FindGroup(group) : nullptr;
}

void RecordPlayer_EffectsValues::SetLeft(float value) const {
  if (AudioGroup* group = Find(recordPlayerChannelKey)) group->speed = value;
}

void RecordPlayer_EffectsValues::SetRight(float value) const {
  if (AudioGroup* group = Find(recordPlayerChannelKey)) group->highs = Clamp01(1 - std::abs(value - 1));
}

void RecordPlayer_EffectsValues::Reset() const {
  SetLeft(leftKnobStartValue);
  SetRight(rightKnobStartValue);
}
