#include "game/levels/reading_lamp/LampSwitchToggleObject.h"

#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(LampSwitchToggleObject)

void LampSwitchToggleObject::Created() {
  ToggleObject::Created();
  m_startFlipped = renderer && renderer->flipX;
  ShowLit(IsToggledOn);
}

void LampSwitchToggleObject::Enabled() {
  ToggleObject::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &LampSwitchToggleObject::Taken);
}

void LampSwitchToggleObject::Taken() {
  if (objectSFX) objectSFX->PickedUp();
}

void LampSwitchToggleObject::SetToggle(bool toggleOn) {
  ToggleObject::SetToggle(toggleOn);
  ShowLit(toggleOn);
  if (renderer) renderer->flipX = toggleOn && !m_startFlipped;
}

void LampSwitchToggleObject::ShowLit(bool isLit) {
  auto* light = object().Children().empty() ? nullptr : object().Children()[0]->Get<SpriteRenderer>();
  if (light)
    light->maskInteraction = isLit ? Drawable::MaskInteraction::None : Drawable::MaskInteraction::VisibleInside;
}
