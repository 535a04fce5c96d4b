#include "game/behaviours/motion/AnimationTrigger.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(AnimationTrigger)

void AnimationTrigger::Created() {
  if (!destinationAnimator) destinationAnimator = object().Get<Animator>();
}

void AnimationTrigger::Enabled() {
  if (triggerOnClick)
    GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(object(), this, &AnimationTrigger::TriggerClicked);
}

void AnimationTrigger::TriggerClicked(ClickTrigger&) { TriggerAnimation(triggerKey); }

void AnimationTrigger::TriggerAnimation(const std::string& key) { destinationAnimator->SetTrigger(key); }
