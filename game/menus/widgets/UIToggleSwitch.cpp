/*
 * Listens from Created on to the Toggle on the same object, and picks the sound by its new state.
 */
#include "game/menus/widgets/UIToggleSwitch.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Toggle.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(UIToggleSwitch)

void UIToggleSwitch::Created() {
  auto sound = [this](bool isOn) { SoundFX::Play(isOn ? toggleOnSFX : toggleOffSFX); };
  if (auto* toggle = object().Get<Toggle>()) toggle->changed.Add({this, sound});
}
