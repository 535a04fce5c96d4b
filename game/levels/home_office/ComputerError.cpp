#include "game/levels/home_office/ComputerError.h"

#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(ComputerError)

void ComputerError::Enabled() {
  SetPlaced(false);
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &ComputerError::Clicked);
}

void ComputerError::Clicked() {
  if (collider) collider->SetEnabled(false);
  if (objectSFX) objectSFX->PickedUp();
  TheTweens.Scale(object(), {}, DismissTime,
                  {.ease = Ease::OutBounce,
                   .onStep = {this, &ComputerError::Fade},
                   .onComplete = {this, &ComputerError::Dismissed}});
}

void ComputerError::Fade(float shut, float) {
  if (renderer) renderer->color = Color().Faded(1 - shut * shut * shut);
}

void ComputerError::Dismissed() {
  SetPlaced(true);
  GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.LevelObject = this});  // heard even if it counted as placed
  if (objectSFX) objectSFX->Placed();
}
