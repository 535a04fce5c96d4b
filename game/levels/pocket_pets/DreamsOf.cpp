/*
 * Tells the animator each frame whether the sleeper lies beside whom it wants, and puts it to
 * sleep after it has lain there awake long enough.
 */
#include "game/levels/pocket_pets/DreamsOf.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(DreamsOf)

bool DreamsOf::IsBesideThem() const { return !whom || std::abs(whom->Position().x - object().Position().x) < reach; }

void DreamsOf::Update() {
  const bool isBeside = IsBesideThem();
  if (auto* animator = object().Get<Animator>()) animator->SetBool(state, isBeside);
  auto* sleep = object().Get<IndexedAttribute>();
  const bool isAwakeThere = isBeside && sleep && sleep->CurrentIndex != asleep;
  // Leaving or falling asleep sets the time back to 0. It grows only where there is an
  // IndexedAttribute, so sleep is not null below.
  m_awakeBeside = isAwakeThere ? m_awakeBeside + TheClock.frame : 0;
  if (m_awakeBeside > fallsAsleepAfter) sleep->SetIndex(asleep);
}
