/*
 * Writes the index into the main animator and the auxiliary ones at each change, before the base
 * announces it.
 */
#include "game/mechanics/switches/IndexedAnimation.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(IndexedAnimation)

void IndexedAnimation::Started() {
  if (!Animator) Animator = object().Get<::Animator>();
  // Without a main animator the base isn't started either, so m_initialized stays false and later
  // changes are neither shown nor announced.
  if (!Animator) return;
  IndexedAttribute::Started();
  // A start at 0 sets and announces nothing; any other index does both.
  if (CurrentIndex != 0) OnObjectStateChanged();
}

void IndexedAnimation::OnObjectStateChanged() {
  if (!m_initialized) return;
  TriggerAnim();
  IndexedAttribute::OnObjectStateChanged();
}

void IndexedAnimation::TriggerAnim() {
  constexpr const char* kIndex = "StateIndex";
  if (Animator) Animator->SetInteger(kIndex, CurrentIndex);
  for (::Animator* auxiliary : AuxiliaryAnimators)
    if (auxiliary) auxiliary->SetInteger(kIndex, CurrentIndex);
}

void IndexedAnimation::TriggerAnimByName(const std::string& name) {
  if (Animator) Animator->SetTrigger(name);
}
