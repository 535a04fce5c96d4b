#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Animator;

// Drops, or crumbs of plaster, that fall one after another as somebody else's beat has it.
class WaterDrips : public Component {
 public:
  static constexpr float DRIP_OFF = -1;

  Ref<::Animator> Animator;                     // its object is the drop
  std::vector<std::string> DripTriggerNames;    // those of its states, too: one of them at random
  std::vector<std::string> SplashTriggerNames;  // likewise
  std::vector<Asset<AudioClip>> SplashSFX;
  float splashVolume = 1;
  SETTINGS(Component, Animator, DripTriggerNames, SplashTriggerNames, SplashSFX, splashVolume)

  void SetDripProgress(float progress);  // of its fall, from 0 to 1, or DRIP_OFF; switched off, none falls

 private:
  enum class State { None, Drip, Splash };
  void StartRandomDrip();
  void StartRandomSplash();

  State m_state = State::None;
  std::string m_dripAnimTrigger;
};
