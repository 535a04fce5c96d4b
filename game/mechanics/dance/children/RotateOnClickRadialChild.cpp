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
  m_required = requiredAngle + degrees - object().LocalRotation();
  m_angle = degrees;
  RadialChild::SetRotation(degrees);
  IsSolved();
}

void RotateOnClickRadialChild::Taken() {
  m_hand = HandFromMiddle();
  m_isTaken = true;
}

void RotateOnClickRadialChild::Update() {
  constexpr float kClearly = 15;  // degrees
  const float carried = m_isTaken ? Carried() : 0;
  if (std::abs(carried) > kClearly) Turn(std::copysign(presetRotationInDegrees, carried));
}

void RotateOnClickRadialChild::LetGo() {
  Update();  // where a frame is long, the hand has come far since the last one
  if (m_isTaken) Turn(presetRotationInDegrees);
  m_isTaken = false;
}

void RotateOnClickRadialChild::Turn(float degrees) {
  if (!animator || animator->IsAnimating() || (lockOnCorrectAngle && Placed())) return;
  m_isTaken = false;
  m_angle += degrees;
  animator->SetAnimating(TheTweens.TurnBy(object(), degrees, rotationTween.time,
                                          rotationTween.Options({this, &RotateOnClickRadialChild::CheckIfSolved})));
}

float RotateOnClickRadialChild::Carried() const {
  constexpr float kMiddle = 0.5f, kTremble = 0.3f;  // units
  const Vec2 hand = HandFromMiddle();
  if (Length(hand - m_hand) < kTremble) return 0;
  const auto* ring = object().GetInParents<RadialObject>();
  const Vec2 fromRing = ring && Length(m_hand) < kMiddle ? object().Position().xy() - ring->center() : Vec2();
  return ShorterTurn(AngleOf(fromRing + m_hand), AngleOf(fromRing + hand));
}

Vec2 RotateOnClickRadialChild::HandFromMiddle() const {
  const GameCursor* cursor = GameCursor::Input();
  return cursor ? cursor->cursorWorldPos - object().Position().xy() : Vec2();
}

void RotateOnClickRadialChild::CheckIfSolved() {
  IsSolved();  // it locks, though the judge may look no further than the first one that is wrong
  const auto* ring = object().GetInParents<RadialObject>();
  if (SolveChecker* judge = solver || !ring ? solver : ring->solver) judge->CheckIsSolved(*this);
}

float RotateOnClickRadialChild::MissingTurn() const { return ShorterTurn(m_angle, m_required); }

bool RotateOnClickRadialChild::isAtCorrectAngle() const { return std::abs(MissingTurn()) < 0.1f; }

bool RotateOnClickRadialChild::IsSolved() {
  SetPlaced(isAtCorrectAngle() && lockOnCorrectAngle);
  return isAtCorrectAngle();
}
