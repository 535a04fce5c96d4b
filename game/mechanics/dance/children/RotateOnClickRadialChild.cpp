/*
 * Turns a ring child by a fixed step when it is let go, and asks a checker once the turn has
 * ended. Taken notes where the hand is, LetGo picks the direction from how it moved, and
 * CheckIfSolved follows the tween. All judging goes by m_angle, which holds the planned angle and
 * not the one on screen.
 */
#include "game/mechanics/dance/children/RotateOnClickRadialChild.h"

#include <cmath>

#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/dance/checkers/SolveChecker.h"
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(RotateOnClickRadialChild)

void RotateOnClickRadialChild::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &RotateOnClickRadialChild::Taken);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &RotateOnClickRadialChild::LetGo);
}

void RotateOnClickRadialChild::SetRotation(float degrees) {
  // Must come before the base class turns it, as it needs the old rotation. Drawn at 10, required
  // 90 and laid out at 40, it has to reach 120.
  m_required = requiredAngle + degrees - object().LocalRotation();
  m_angle = degrees;
  RadialChild::SetRotation(degrees);
  IsSolved();
}

void RotateOnClickRadialChild::Taken() { m_hand = HandFromMiddle(); }

void RotateOnClickRadialChild::LetGo() {
  constexpr float kCarried = 15;  // degrees, at least
  // No new turn starts while one is running, so the steps can't overlap. Without an animator it
  // doesn't turn at all.
  if (!animator || animator->IsAnimating() || (lockOnCorrectAngle && Placed())) return;
  // From 80 to 50 degrees is -30, so it turns by the clock. A plain touch gives about 0 and turns
  // it the other way.
  const bool isByTheClock = ShorterTurn(AngleOf(m_hand), AngleOf(HandFromMiddle())) < -kCarried;
  const float turn = isByTheClock ? -presetRotationInDegrees : presetRotationInDegrees;
  m_angle += turn;
  animator->SetAnimating(TheTweens.TurnBy(object(), turn, rotationTween.time,
                                          rotationTween.Options({this, &RotateOnClickRadialChild::CheckIfSolved})));
}

Vec2 RotateOnClickRadialChild::HandFromMiddle() const {
  const GameCursor* cursor = GameCursor::Input();
  return cursor ? cursor->cursorWorldPos - object().Position().xy() : Vec2();
}

void RotateOnClickRadialChild::CheckIfSolved() {
  IsSolved();  // it locks, though the judge may look no further than the first one that is wrong
  const auto* ring = object().GetInParents<RadialObject>();
  // Its own solver goes before that of the ring. With neither, no one is asked.
  if (SolveChecker* judge = solver || !ring ? solver : ring->solver) judge->CheckIsSolved(*this);
}

float RotateOnClickRadialChild::MissingTurn() const { return ShorterTurn(m_angle, m_required); }

bool RotateOnClickRadialChild::isAtCorrectAngle() const { return std::abs(MissingTurn()) < 0.1f; }

bool RotateOnClickRadialChild::IsSolved() {
  // This also takes the placed state away again when the angle is wrong or no lock is wanted.
  SetPlaced(isAtCorrectAngle() && lockOnCorrectAngle);
  return isAtCorrectAngle();
}
