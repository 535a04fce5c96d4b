#pragma once
#include "game/interludes/ObjectTranslationInterlude.h"

class Animator;
class PawPrintsCatBehaviour;

// On the door: tells the cat as it bangs.
class PawPrintsDoor : public Component {
 public:
  Ref<PawPrintsCatBehaviour> CatBehaviour;
  SETTINGS(Component, CatBehaviour)
  OPERATIONS(Component, OnDoorClosedAnimEvent)

  void OnDoorClosedAnimEvent();
};

// On the cat's arm: tells the cat that it is back.
class PawAnimatorEvents : public Component {
 public:
  Ref<PawPrintsCatBehaviour> CatBehaviour;
  SETTINGS(Component, CatBehaviour)
  OPERATIONS(Component, OnAnimationComplete)

  void OnAnimationComplete();
};

// The cat slips through the door, which then bangs.
class PawPrintsCatDoorInterlude : public ObjectTranslationInterlude {
 public:
  Ref<Animator> DoorAnimator;  // switched on if need be, and set off by its trigger "Close"
  SETTINGS(ObjectTranslationInterlude, DoorAnimator)

  void OnTrigger() override;

 private:
  void CloseDoor();
};
