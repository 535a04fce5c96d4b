#pragma once
#include "engine/core/Component.h"

class AudioSource;

// One sound effect on an object of its own, which goes when the sound has ended.
class SFXObj : public Component {
 public:
  Ref<AudioSource> source;  // its own
  bool m_wasPlayed = false;

 protected:
  void Created() override;
  void LateUpdate() override;

 private:
  bool m_looping = false;  // made to play on until somebody ends it
};
