#include "game/behaviours/motion/TriggerAnimOnObjectMoving.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(TriggerAnimOnObjectMoving)

void TriggerAnimOnObjectMoving::Created() {
  GameEventManager::AddEventListener<GameEvent_ObjectIsMoving>(movingObjects, this,
                                                               &TriggerAnimOnObjectMoving::Animate);
  AnimationStarter::Rest(animators);
}

void TriggerAnimOnObjectMoving::Animate(LevelObject&) {
  AnimationStarter{.trigger = triggerParameterName,
                   .speedParameter = floatParameterName,
                   .probability = animateProbability,
                   .multiplier = animSpeedMultiplier,
                   .isRandom = randomizeSpeed,
                   .multipliers = {minMultiplier, maxMultiplier}}
      .StartSome(animators);
}
