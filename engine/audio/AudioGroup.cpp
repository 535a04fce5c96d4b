#include "engine/audio/AudioGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(AudioGroup)

GroupSound AudioGroup::Sound() const {
  GroupSound all;
  float decibels = 0;
  for (const AudioGroup* group : object().AllInParents<AudioGroup>(Inactive::Included)) {
    decibels += group->volume;
    all.speed *= group->speed;
    all.highs *= std::min(group->highs, 1.0f);
  }
  all.loudness = FromDecibels(decibels);
  return all;
}

std::vector<std::string> AudioGroup::NamesIn(const SceneObject& mixer) {
  std::vector<std::string> names;
  for (const AudioGroup* group : mixer.AllInChildren<AudioGroup>(Inactive::Included))
    names.push_back(group->object().name);
  return names;
}

void Read(const ContentValue& from, AudioGroupName& name) {
  Read(from, static_cast<std::string&>(name));
  const SceneObject* mixer = from.file.content.GetTemplate("mixer");
  const std::vector<std::string> known = mixer ? AudioGroup::NamesIn(*mixer) : std::vector<std::string>{name};
  if (std::find(known.begin(), known.end(), name) == known.end()) from.UnknownName("sound group", known);
}

float ToDecibels(float loudness) { return 20 * std::log10(loudness); }
float FromDecibels(float decibels) { return std::pow(10.0f, decibels / 20); }
