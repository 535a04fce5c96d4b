/*
 * Follows a row of children that must be touched in order, with m_currIndex as the only record of
 * how far it has come. ChildTouched moves it on or sets it back to 0, and CheckIsSolved merely
 * reads whether it has reached the end.
 */
#include "game/mechanics/dance/checkers/OrderedAnimationSolver.h"

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(OrderedAnimationSolver)

void OrderedAnimationSolver::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(orderedChildren, this, &OrderedAnimationSolver::ChildTouched);
}

void OrderedAnimationSolver::ChildTouched(RadialChild& child) {
  // Touches count for nothing after the last child, which also keeps the index below within the
  // list, nor while the children still shake.
  if (m_currIndex == orderedChildren.size() || TheTweens.IsRunning(m_shake)) return;
  if (orderedChildren[m_currIndex] == &child) {
    ++m_currIndex;
    return Activate(child, true);
  }
  m_currIndex = 0;
  // All are switched off and shaken, those not yet touched as well.
  for (RadialChild* other : orderedChildren) {
    Activate(*other, false);
    Shake(*other);
  }
}

void OrderedAnimationSolver::Activate(RadialChild& child, bool isActive) {
  if (auto* animator = child.object().Get<Animator>()) animator->SetBool(animatorKey, isActive);
  else LogError("Animated puzzle bug " + child.object().name + " is missing an animator.");
  child.SetPlaced(isActive);
}

// To one side, to the other, and back. What it does anyway it begins anew, so that it is seen to answer.
void OrderedAnimationSolver::Shake(RadialChild& child) {
  if (auto* animator = child.object().Get<Animator>()) animator->Play(animator->CurrentState().name);
  // The angle at the start is kept as rest, and each step is reckoned from it, so nothing adds up.
  // With 10 degrees it is 10 off after a quarter, and back at rest after the whole.
  auto turn = [this, child = &child, rest = child.object().LocalRotation()](float part, float) {
    child->object().SetLocalRotation(rest + shakeDegree * HeadingOf(360 * part).sin);
  };
  TweenOptions options = shakeTween.Options();
  options.onStep = {&child, turn};
  options.on = &child.object();
  // All shakes start together and last equally long, so the last one's id can stand for all in
  // ChildTouched.
  m_shake = TheTweens.Value(0, 1, 4 * shakeTween.time, options);
}

bool OrderedAnimationSolver::CheckIsSolved(LevelObject& callingObject) {
  if (m_currIndex < orderedChildren.size() || isSolved) return isSolved;
  isSolved = true;
  callingObject.SetPlaced(true);
  return true;
}
