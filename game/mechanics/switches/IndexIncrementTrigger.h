#pragma once
#include "game/objects/ClickTrigger.h"

class IndexedAttribute;

// A button that takes something into its next state, its previous one, or a certain one.
class IndexIncrementTrigger : public ClickTrigger {
 public:
  INNER_ENUM(IncrementType, Next, Previous, CustomInt)

  Ref<::IndexedAttribute> IndexedAttribute;
  Ref<Animator> OptionalButtonAnimator;
  bool playLockedAnimation = false;  // while the state is locked, the button shows that
  std::string buttonPressKey = "Pressed", buttonLockedKey = "Locked Press";
  IncrementType incrementType = IncrementType::Next;
  int customIndex = 0;
  SETTINGS(ClickTrigger, IndexedAttribute, OptionalButtonAnimator, playLockedAnimation, buttonPressKey, buttonLockedKey,
           incrementType, customIndex)

 protected:
  void OnTriggerClicked() override;
};
