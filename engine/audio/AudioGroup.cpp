#include "engine/audio/AudioGroup.h"

#include <cmath>

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(AudioGroup)

float AudioGroup::Loudness() const {
  float sum = 0;
  for (AudioGroup* group : object().AllInParents<AudioGroup>(Inactive::Included)) sum += group->volume;
  return FromDecibels(sum);
}

float ToDecibels(float loudness) { return 20 * std::log10(loudness); }
float FromDecibels(float decibels) { return std::pow(10.0f, decibels / 20); }
