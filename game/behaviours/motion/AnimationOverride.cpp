#include "game/behaviours/motion/AnimationOverride.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(AnimationOverride)

void AnimationOverride::Created() {
  if (!destinationAnimator) destinationAnimator = object().Get<Animator>();
  using Clips = AssetLibrary<AnimationClip>;
  for (const LazyClip& clip : animationsToLazyLoad) {
    if (!Clips::Has(clip.assetKey))
      LogError("Warning. Video assets failed to load: " + NotKnown(Clips::kKind, clip.assetKey, Clips::Names()));
    else if (destinationAnimator) destinationAnimator->ReplaceClip(clip.stateName, Clips::Get(clip.assetKey));
  }
  m_loaded.Complete();
}
