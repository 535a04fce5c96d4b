#include "game/behaviours/motion/AnimationStarter.h"

#include "engine/animation/Animator.h"
#include "game/helpers/Extensions.h"

// It takes a while longer than its clip.
static bool IsPlaying(Animator& animator) {
  const AnimatorState state = animator.CurrentState();
  return animator.IsEnabled() && state.seconds > state.normalizedTime - 1;
}

static void PutToRest(Animator& animator) {
  animator.Rebind();
  animator.SetEnabled(false);
}

void AnimationStarter::Rest(const std::vector<Ref<Animator>>& animators) {
  for (Animator* animator : animators)
    if (animator) PutToRest(*animator);
}

void AnimationStarter::StartSome(const std::vector<Ref<Animator>>& animators) const {
  for (Animator* animator : animators)
    if (animator && animator->IsEnabled() && !IsPlaying(*animator)) PutToRest(*animator);
  for (Animator* animator : animators) {
    if (!animator || animator->IsEnabled() || TheWhim.Int(0, probability) == 0) continue;
    const float most = isRandom ? Extensions::RandomRange(TheWhim, multipliers) : multiplier;
    animator->SetEnabled(true);
    animator->SetFloat(speedParameter, most * TheWhim.Float(0.25f, 1));
    animator->SetTrigger(trigger);
    animator->Advance(0);  // so that it plays before anybody asks again
  }
}
