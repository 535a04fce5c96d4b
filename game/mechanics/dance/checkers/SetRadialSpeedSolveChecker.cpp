/*
 * Measures each frame how far a ring has turned and adds up the time for which it was fast enough.
 * CheckIsSolved reads that time when the ring is let go, and sends it on to a goal ahead of it in
 * the direction of its spin.
 */
#include "game/mechanics/dance/checkers/SetRadialSpeedSolveChecker.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(SetRadialSpeedSolveChecker)

void SetRadialSpeedSolveChecker::Started() {
  if (evaluatedObject) m_before = evaluatedObject->object().Rotation();
}

void SetRadialSpeedSolveChecker::LateUpdate() {
  if (!evaluatedObject || isSolved || TheClock.frame <= 0) return;
  const float now = evaluatedObject->object().Rotation(), turned = ShorterTurn(std::exchange(m_before, now), now);
  // Both sides are for one frame. A requirement of 1 means 2 radians, or about 115 degrees, in a
  // second.
  const bool isFast = std::abs(turned) / 2 * kPi / 180 > requiredMinimumRotationPerSecond * TheClock.frame;
  // A single frame that is too slow throws away all the time gathered.
  m_rotatesFor = isFast ? m_rotatesFor + TheClock.frame : 0;
  if (!grows || (m_rotatesFor == 0 && grows->LocalScale().x <= growsBetween.x)) return;  // or it would enter too soon
  constexpr float kSoon = 5;
  const float size = Lerp(growsBetween.x, growsBetween.y, Clamp01(m_rotatesFor / timeRequiredForRotation));
  const float next = Approach(grows->LocalScale().x, size, TheClock.frame, kSoon);
  grows->SetLocalScale({next, next, 1});
}

bool SetRadialSpeedSolveChecker::CheckIsSolved(LevelObject&) {
  using Direction = RadialObject::SpinDirection;
  if (isSolved || !evaluatedObject || !hasPassed() || evaluatedObject->currSpinDirection == Direction::STATIONARY)
    return isSolved;
  RadialObject& ring = *evaluatedObject;
  // A settling time of 0.5 seconds with 90 degrees for each gives 45 degrees, added
  // counterclockwise and taken away by the clock.
  const float way = ring.SettlingTween().time * successAngleDist;
  ring.successAngle =
      ring.object().LocalRotation() + (ring.currSpinDirection == Direction::COUNTERCLOCKWISE ? way : -way);
  isSolved = true;
  ring.RadialSetPlaced();
  return true;
}
