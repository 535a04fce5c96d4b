#include "game/levels/snow_globe/SnowController.h"

#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/sliding/PanObjectBase.h"

REGISTER_COMPONENT(SnowController)

void SnowController::Created() {
  if (globeContentRenderer) m_currentGlobeContent = globeContentRenderer->sprite;
  AnimationStarter::Rest(snowAnimators);
}

void SnowController::Update() {
  if (!panObject || !panObject->isBeingPanned || !globeContentRenderer) return;
  if (globeContentRenderer->sprite == m_currentGlobeContent) return;
  m_currentGlobeContent = globeContentRenderer->sprite;
  LetItSnow();
}

void SnowController::LetItSnow() {
  AnimationStarter{.trigger = "Snow",
                   .speedParameter = "FallSpeed",
                   .probability = snowFallProbability,
                   .multiplier = snowFallMultiplier,
                   .isRandom = randomizeFallMultiplier,
                   .multipliers = {minMultiplier, maxMultiplier}}
      .StartSome(snowAnimators);
}
