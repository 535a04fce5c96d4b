#pragma once
#include "engine/core/Component.h"
#include "engine/core/Task.h"

class Animator;

// Exchanges clips of an animator for others that are loaded only when their object comes into the game. Interludes on
// the same object wait for them.
class AnimationOverride : public Component {
 public:
  struct LazyClip {
    std::string assetKey;   // the clip to load
    std::string stateName;  // the clip of the animator that it replaces
    RECORD(assetKey, stateName)
  };

  Ref<Animator> destinationAnimator;  // empty: the object's own
  std::vector<LazyClip> animationsToLazyLoad;
  SETTINGS(Component, destinationAnimator, animationsToLazyLoad)

  bool HasOverrideAnimations() const { return !animationsToLazyLoad.empty(); }
  bool HasFinishedLoading() const { return HasOverrideAnimations() && m_loaded.Done().IsDone(); }
  bool IsLoading() const { return HasOverrideAnimations() && !HasFinishedLoading(); }
  Awaitable<void> OverridesLoading() const { return m_loaded.Done(); }

 protected:
  void Created() override;

 private:
  Completion<> m_loaded;
};
