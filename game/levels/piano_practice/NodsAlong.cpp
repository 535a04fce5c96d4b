/*
 * Turns towards its rotation at the start plus a share of the watched one's: at 30 degrees and
 * 0.4, that is 12 more.
 */
#include "game/levels/piano_practice/NodsAlong.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(NodsAlong)

void NodsAlong::Started() { m_rotation = object().LocalRotation(); }

void NodsAlong::LateUpdate() {
  constexpr float kFollows = 14;
  if (!watched) return;
  const float goal = m_rotation + share * SignedAngle(watched->Rotation());
  object().SetLocalRotation(Approach(SignedAngle(object().LocalRotation()), goal, TheClock.frame, kFollows));
}
