#include "game/levels/dance/children/RotateOnClickRadialChild.h"

#include <cmath>

#include "game/events/GameEventManager.h"
#include "game/levels/dance/checkers/SolveChecker.h"
#include "game/levels/dance/rings/RDPObjectAnimManager.h"
#include "game/levels/dance/rings/RadialObject.h"

REGISTER_COMPONENT(RotateOnClickRadialChild)

void RotateOnClickRadialChild::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &RotateOnClickRadialChild::Clicked);
}

void RotateOnClickRadialChild::SetRotation(float degrees) {
  m_required = requiredAngle + degrees - object().LocalRotation();
  m_angle = degrees;
  RadialChild::SetRotation(degrees);
  IsSolved();
}

void RotateOnClickRadialChild::Clicked() {
  if (!animator || animator->IsAnimating() || (lockOnCorrectAngle && Placed())) return;
  m_angle += presetRotationInDegrees;
  animator->SetAnimating(TheTweens.TurnBy(object(), presetRotationInDegrees, rotationTween.time,
                                          rotationTween.Options({this, &RotateOnClickRadialChild::CheckIfSolved})));
}

void RotateOnClickRadialChild::CheckIfSolved() {
  const auto* ring = object().GetInParents<RadialObject>();
  if (SolveChecker* judge = solver || !ring ? solver : ring->solver) judge->CheckIsSolved(*this);
}

bool RotateOnClickRadialChild::isAtCorrectAngle() const { return std::abs(ShorterTurn(m_angle, m_required)) < 0.1f; }

bool RotateOnClickRadialChild::IsSolved() {
  SetPlaced(isAtCorrectAngle() && lockOnCorrectAngle);
  return isAtCorrectAngle();
}
