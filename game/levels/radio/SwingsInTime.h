#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

// A pendulum, or a tail that beats time. All of them keep to the same clock, so that those with equal beats swing
// together.
class SwingsInTime : public Component {
 public:
  float beat = 1;         // seconds from one side to the other; at 0 it hangs still
  float degrees = 5;      // to either side of how it was hung
  Ref<SceneObject> hand;  // goes on by a second with each beat; may be empty
  std::vector<Asset<AudioClip>> ticks;
  SETTINGS(Component, beat, degrees, hand, ticks)

 protected:
  void Started() override;
  void Update() override;

 private:
  float m_rest = 0, m_angle = 0;
  int m_beats = 0;
};
