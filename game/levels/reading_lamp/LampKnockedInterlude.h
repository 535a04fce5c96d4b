#pragma once
#include "engine/audio/AudioClip.h"
#include "game/interludes/AnimSequenceInterlude.h"

// Somebody knocks a lamp over. Its animators run only meanwhile.
class LampKnockedInterlude : public AnimSequenceInterlude {
 public:
  bool lightsOutOnKnock = true;
  Asset<AudioClip> lightsOutSFX;
  float lightsOutFadeSpeed = 1;  // seconds
  SETTINGS(AnimSequenceInterlude, lightsOutOnKnock, lightsOutSFX, lightsOutFadeSpeed)
  OPERATIONS(AnimSequenceInterlude, HideAllSceneElements)

  // Lights out: all that can be seen now fades, all that can be heard ends. What is switched on later stays. The
  // animator beside it, which calls this, stops.
  void HideAllSceneElements();

  void OnTrigger() override;
  void OnComplete() override;

 protected:
  void Started() override;

 private:
  void ToggleAnimators(bool on);
};
