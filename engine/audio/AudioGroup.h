#pragma once
#include "engine/core/Component.h"

// One group of the mixer. Its object's name is the group's, and what lies below it is mixed into it.
class AudioGroup : public Component {
 public:
  float volume = 0;  // in decibels: 0 leaves sounds as they are, minus infinity is silence

  SETTINGS(Component, volume)

  float Loudness() const;  // linear, with that of the groups above it
  static std::vector<std::string> NamesIn(const SceneObject& mixer);
};

// The name of a group. Content hears when its mixer.json has none such.
struct AudioGroupName : std::string {
  using std::string::string;
  using std::string::operator=;
};
void Read(const ContentValue& from, AudioGroupName& name);

float ToDecibels(float loudness);  // 1 gives 0, 0 gives minus infinity
float FromDecibels(float decibels);
