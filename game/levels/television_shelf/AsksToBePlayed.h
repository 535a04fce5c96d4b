#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

// A console that was put away in the middle of a game: it leans out of its place, and peeps now and then.
class AsksToBePlayed : public Component {
 public:
  std::vector<Asset<AudioClip>> sounds;
  float interval = 3;  // seconds
  SETTINGS(Component, sounds, interval)

 protected:
  void Update() override;

 private:
  float m_wait = 0;
};
