#include "game/levels/piano_practice/WaterDrips.h"

#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(WaterDrips)

static std::string OneOf(const std::vector<std::string>& names) {
  return names.empty() ? "" : names[TheWhim.Int(0, static_cast<int>(names.size()))];
}

void WaterDrips::SetDripProgress(float progress) {
  if (!Animator) return;
  if (progress != DRIP_OFF && IsEnabled()) {
    if (m_state != State::Drip) StartRandomDrip();
    Animator->Play(m_dripAnimTrigger, progress);
  } else if (m_state == State::Drip) {
    StartRandomSplash();
  } else if (m_state == State::None) {
    Animator->object().SetActive(false);
  }
}

// It stands still, and falls by its progress alone.
void WaterDrips::StartRandomDrip() {
  m_state = State::Drip;
  m_dripAnimTrigger = OneOf(DripTriggerNames);
  Animator->object().SetActive(false);
  Animator->object().SetActive(true);
  Animator->speed = 0;
}

void WaterDrips::StartRandomSplash() {
  m_state = State::Splash;
  Animator->speed = 1;
  Animator->SetTrigger(OneOf(SplashTriggerNames));
  SoundFX::Play(SplashSFX, splashVolume);
}
