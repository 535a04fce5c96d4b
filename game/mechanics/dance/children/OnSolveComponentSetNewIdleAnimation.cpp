/*
 * Watches the checker beside it each frame and, once that is solved, gives a list of animation
 * managers another placed animation.
 */
#include "game/mechanics/dance/children/OnSolveComponentSetNewIdleAnimation.h"

#include "engine/core/Log.h"
#include "game/mechanics/dance/checkers/SolveChecker.h"

REGISTER_COMPONENT(OnSolveComponentSetNewIdleAnimation)

void OnSolveComponentSetNewIdleAnimation::Started() {
  m_checker = object().Get<SolveChecker>();
  if (!m_checker) LogError("Animation changer missing a solver.");
}

void OnSolveComponentSetNewIdleAnimation::Update() {
  if (!m_checker || !m_checker->isSolved) return;
  for (RDPObjectAnimManager* other : objectsToAnimate)
    if (other) other->placedAnimation = newAnim;
  // Done once, so a later change of placedAnimation is not overwritten from here.
  SetEnabled(false);
}
