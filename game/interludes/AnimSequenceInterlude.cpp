#include "game/interludes/AnimSequenceInterlude.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ExpectedName.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(AnimSequenceInterlude)

void AnimSequenceInterlude::Started() {
  Interlude::Started();
  ExpectStart();
}

void AnimSequenceInterlude::ExpectStart() const {
  for (const Animator* animator : animSequence) {
    const bool startsByItself = animator && !animator->IsEnabled();
    if (!startsByItself) ExpectTrigger(animator, startTrigger, *this);
    if (sequenceType == SequenceType::Chain) return;  // the others hear from the one before
  }
}

static void Begin(Animator& animator, const std::string& triggerKey) {
  animator.SetEnabled(true);
  animator.SetTrigger(triggerKey);
  if (auto* sound = animator.object().Get<AudioSource>()) sound->Play();
}

void AnimSequenceInterlude::OnTrigger() {
  if (sequenceType == SequenceType::Simultaneous) DoAllAnims(startTrigger);
  else ProceedToNextAnim(startTrigger);
}

void AnimSequenceInterlude::ProceedToNextAnim(const std::string& triggerKey) {
  const int count = static_cast<int>(animSequence.size());
  while (m_seqIndex < count && !animSequence[m_seqIndex]) ++m_seqIndex;  // what has gone would never call for the next
  if (m_seqIndex >= count || triggerKey.empty()) InterludeEventPerformed();
  else Begin(*animSequence[m_seqIndex++], triggerKey);
}

void AnimSequenceInterlude::DoAllAnims(const std::string& triggerKey) {
  if (!triggerKey.empty())
    for (Animator* animator : animSequence)
      if (animator) Begin(*animator, triggerKey);
  InterludeEventPerformed();
}
