#pragma once
#include "game/mechanics/switches/SwitchedObject.h"

class AudioSource;

// On or off, and the other way round with each click: a lamp, a fan. It is placed in one of the two states.
class ToggleObject : public SwitchedObject {
 public:
  bool PlaceOnToggledOn = true;  // or off
  bool IsToggledOn = false;
  int MaxToggleOnCount = 0, MaxToggleOffCount = 0;  // clicks that may do so; 0 for any number
  // Without a name, a trigger lets its animator run by the parameter "AnimSpeed", or stand still.
  std::vector<AnimTrigger> ToggleOnAnimTriggers, ToggleOffAnimTriggers;
  std::vector<Asset<AudioClip>> ToggleOnSFX, ToggleOffSFX;  // one of them
  Asset<AudioClip> ToggleAmbientSound;                      // while it is on, if an AudioSource lies beside it
  SETTINGS(SwitchedObject, PlaceOnToggledOn, IsToggledOn, MaxToggleOnCount, MaxToggleOffCount, ToggleOnAnimTriggers,
           ToggleOffAnimTriggers, ToggleOnSFX, ToggleOffSFX, ToggleAmbientSound)

  bool HasAmbientSound() const { return ToggleAmbientSound != nullptr; }
  void SetPlacedOnToggleOn(bool placeOnToggledOn) { PlaceOnToggledOn = placeOnToggledOn; }

  // ---- How it looks and sounds. `onToggled` is called when that is over, or at once when it is so already.
  void ToggleOn(Callback<> onToggled = {});
  void ToggleOff(Callback<> onToggled = {});
  virtual void SetToggle(bool toggleOn);  // what it is, without a look or sound; tells of it (extend)

 protected:
  void Started() override;
  void Enabled() override;
  void OnClicked() override;
  float Animate(Animator& animator, const std::string& trigger) override;

 private:
  int m_toggleOnCount = 0, m_toggleOffCount = 0;  // clicks that are left
  Ref<AudioSource> m_ambientAudioSource;
};
