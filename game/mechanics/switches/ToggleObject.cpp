#include "game/mechanics/switches/ToggleObject.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(ToggleObject)

void ToggleObject::Enabled() {
  SwitchedObject::Enabled();
  m_toggleOnCount = MaxToggleOnCount;
  m_toggleOffCount = MaxToggleOffCount;
}

void ToggleObject::Started() {
  if (!HasAmbientSound()) return;
  m_ambientAudioSource = object().Get<AudioSource>();
  if (!m_ambientAudioSource) return;
  m_ambientAudioSource->clip = ToggleAmbientSound;
  if (IsToggledOn) m_ambientAudioSource->Play();
}

void ToggleObject::OnClicked() {
  const int allowed = IsToggledOn ? MaxToggleOffCount : MaxToggleOnCount;
  int& left = IsToggledOn ? m_toggleOffCount : m_toggleOnCount;
  if (allowed > 0 && left-- <= 0) return;
  if (IsToggledOn) ToggleOff();
  else ToggleOn();
  SetToggle(!IsToggledOn);
}

void ToggleObject::SetToggle(bool toggleOn) {
  IsToggledOn = toggleOn;
  GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
  SetPlaced(IsToggledOn == PlaceOnToggledOn);
}

void ToggleObject::ToggleOn(Callback<> onToggled) {
  if (IsToggledOn) return onToggled();
  if (m_ambientAudioSource && !m_ambientAudioSource->IsPlaying()) m_ambientAudioSource->Play();
  Show(ToggleOnAnimTriggers, ToggleOnSFX, onToggled);
}

void ToggleObject::ToggleOff(Callback<> onToggled) {
  if (!IsToggledOn) return onToggled();
  if (m_ambientAudioSource) m_ambientAudioSource->Stop();
  Show(ToggleOffAnimTriggers, ToggleOffSFX, onToggled);
}

float ToggleObject::Animate(Animator& animator, const std::string& trigger) {
  if (!trigger.empty()) return SwitchedObject::Animate(animator, trigger);
  constexpr const char* kSpeed = "AnimSpeed";
  animator.SetFloat(kSpeed, animator.GetFloat(kSpeed) == 0 ? 1 : 0);
  return 0;
}
