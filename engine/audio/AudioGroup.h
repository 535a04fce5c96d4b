#pragma once
#include "engine/core/Component.h"

// What groups make of a sound.
struct GroupSound {
  float loudness = 1, speed = 1, highs = 1;
};

// One group of the mixer. Its object's name is the group's, and what lies below it is mixed into it.
class AudioGroup : public Component {
 public:
  float volume = 0;  // in decibels: 0 leaves sounds as they are, minus infinity is silence
  float speed = 1;   // twice as fast is an octave higher
  float highs = 1;   // below 1 high tones are lost, as behind a wall: at 0.5 those above 2 kHz, at 0 above 200 Hz

  SETTINGS(Component, volume, speed, highs)

  GroupSound Sound() const;  // with the groups above it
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
