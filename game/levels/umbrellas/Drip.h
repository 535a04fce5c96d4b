#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Animator;

// Where it drips from the ceiling. A drop falls onto whatever loose thing is below, also in the hand, or else to where
// it always falls.
class Drip : public Component {
 public:
  Ref<SceneObject> drop, splash;
  float interval = 2;                               // seconds from one drop to the next
  float wayDown = 5;                                // units
  Ref<Animator> onto;                               // whom it hits there, by the trigger "Hit"; may be empty
  std::vector<Asset<AudioClip>> sounds, sheltered;  // there, and on a loose thing
  SETTINGS(Component, drop, splash, interval, wayDown, onto, sounds, sheltered)

 protected:
  void Started() override;
  void Update() override;

 private:
  void Land(float depth, bool isSheltered);

  float m_time = 0;  // since the drop came loose
  bool m_isFalling = true;
};
