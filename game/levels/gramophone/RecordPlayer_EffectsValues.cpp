#include "game/levels/gramophone/RecordPlayer_EffectsValues.h"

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
  constexpr float kDecibels = 8;
  AudioGroup* group = Find(recordPlayerChannelKey);
  if (!group) return;
  group->highs = Clamp01(value);
  group->volume = kDecibels * (value - 1);
}

void RecordPlayer_EffectsValues::Reset() const {
  SetLeft(leftKnobStartValue);
  SetRight(rightKnobStartValue);
}
