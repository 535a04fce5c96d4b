#pragma once
#include "engine/audio/AudioClip.h"
#include "game/mechanics/turning/HandFollower.h"

// Somebody on a plate, whose face reads either way up. One way it laughs, and stays so; the other way it frowns, and
// tips over once it is let go.
class Relative : public HandFollower {
 public:
  Ref<SceneObject> laugh;    // over its face
  Ref<SceneObject> admirer;  // shown while it frowns: whoever hangs head down sees that as a smile
  std::vector<Asset<AudioClip>> laughs, grumbles;  // one of them
  SETTINGS(HandFollower, laugh, admirer, laughs, grumbles)

  void PerfectRotation() override;

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void LetGo();

  bool m_frowns = false;
};
