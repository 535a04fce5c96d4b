#pragma once
#include "engine/core/Component.h"

class Animator;
class ClickTrigger;

// Fires a trigger of an animator when its object is clicked, or when something else asks for one.
class AnimationTrigger : public Component {
 public:
  Ref<Animator> destinationAnimator;  // empty: the object's own
  bool triggerOnClick = false;        // on the object's own click trigger
  std::string triggerKey;             // fired by that
  SETTINGS(Component, destinationAnimator, triggerOnClick, triggerKey)
  OPERATIONS(Component, TriggerAnimation)

  void TriggerAnimation(const std::string& key);

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void TriggerClicked(ClickTrigger&);
};
