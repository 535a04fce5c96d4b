#pragma once
#include <optional>

#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

// A pendulum, a tail that beats time, or a loudspeaker. All of them keep to the room's clock, so that those with equal
// beats move together, or to a song.
class SwingsInTime : public Component {
 public:
  float beat = 1;         // seconds from one side to the other; at 0 it hangs still
  float degrees = 5;      // to either side of how it was hung
  float grows = 0;        // by this part of itself on each beat
  Ref<SceneObject> hand;  // goes on by a second with each beat, unless it hardly swings; may be empty
  std::vector<Asset<AudioClip>> ticks;
  SETTINGS(Component, beat, degrees, grows, hand, ticks)

  std::optional<double> songBeats;  // so far; whoever plays it says so in each frame
  std::optional<float> held;        // by a hand, at so many degrees

 protected:
  void Started() override;
  void Update() override;

 private:
  float m_rest = 0, m_angle = 0;
  Vec3 m_size;
  int m_beats = 0;
};
