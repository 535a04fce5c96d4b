#pragma once
#include "game/mechanics/switches/IndexedAttribute.h"

class Animator;

// Lets animators show the index: their parameter "StateIndex" is it.
class IndexedAnimation : public IndexedAttribute {
 public:
  Vec2 indexRange;           // the first and the last
  Ref<::Animator> Animator;  // the one beside it when left empty
  std::vector<Ref<::Animator>> AuxiliaryAnimators;
  SETTINGS(IndexedAttribute, indexRange, Animator, AuxiliaryAnimators)

  Range IndexRange() const override { return {indexRange.x, indexRange.y}; }
  void OnObjectStateChanged() override;
  void TriggerAnimByName(const std::string& name);

 protected:
  void Started() override;

 private:
  void TriggerAnim();
};
