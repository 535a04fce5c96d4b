#include "game/behaviours/motion/AnimationStates.h"

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Random.h"

REGISTER_STATE_BEHAVIOUR(AnimationAutoDestroy)
REGISTER_STATE_BEHAVIOUR(AnimationRandomEntry)
REGISTER_STATE_BEHAVIOUR(AnimationStartTime)
REGISTER_STATE_BEHAVIOUR(DisableOnEnter)

void AnimationAutoDestroy::Entered(Animator& animator, float seconds) const {
  SceneObject* object = &animator.object();
  TheTweens.Call(seconds, {nobody, [object] { DestroyAtFrameEnd(object); }}, {.on = object});
}

void DisableOnEnter::Entered(Animator& animator, float) const {
  if (SceneObject* parent = animator.object().Parent()) parent->SetActive(false);
}

void AnimationRandomEntry::Entered(Animator& animator, float) const {
  animator.SetInteger(parameterName, TheWhim.Int(0, std::max(numStates, 1)));
}

void AnimationStartTime::Entered(Animator& animator, float) const {
  animator.Play(animator.CurrentState().name, randomizeStartTime ? TheWhim.Unit() : normalizedStartTime);
}
