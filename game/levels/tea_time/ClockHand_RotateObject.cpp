#include "game/levels/tea_time/ClockHand_RotateObject.h"

#include "engine/core/Clock.h"
#include "engine/physics/BoxCollider.h"
#include "game/events/GameEventManager.h"
#include "game/levels/tea_time/ClockModel.h"

REGISTER_COMPONENT(ClockHand_RotateObject)

void ClockHand_RotateObject::Enabled() {
  RotateObject::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &ClockHand_RotateObject::Taken);
}

void ClockHand_RotateObject::Taken() {
  m_handAngle.reset();
  m_behind = m_swing = 0;
}

void ClockHand_RotateObject::Update() {
  RotateObject::Update();
  if (isBeingInteractedWith) return;
  if (!IsHourHand && Clock) LeaveRoom();
  constexpr float kFriction = 1.2f, kLeast = 120;
  m_swing = Approach(m_swing, 0, TheClock.frame, kFriction);
  isSwinging = std::abs(m_swing) > kLeast;
  if (isSwinging && Clock) Clock->AdjustTimeFromHandRotation(m_swing * TheClock.frame, IsHourHand);
}

void ClockHand_RotateObject::LeaveRoom() {
  constexpr float kNear = 28, kEnd = 0.375f;  // degrees, and a part of its length
  const Vec2 hands = ClockModel::GetHandRotationsForTime(Clock->CurrentTime());
  const bool isOverOther = std::abs(ShorterTurn(hands.x, hands.y)) < kNear;
  if (std::exchange(m_isOverOther, isOverOther) == isOverOther) return;
  auto& box = *object().Get<BoxCollider>();
  const Vec2 size = box.Size();
  const float length = isOverOther ? size.y * kEnd : size.y / kEnd;
  box.SetSize({size.x, length});
  box.SetOffset(box.Offset() + Vec2{0, (size.y - length) / 2});
}

float ClockHand_RotateObject::UpdateInputRotation(Vec2) {
  constexpr float kNoDirection = 0.25f;
  const float turnsByPull = IsHourHand ? 1 / 12.0f : 1 / 10.0f, frames = std::min(TheClock.frame * 60, 6.0f);
  const Vec2 hand = mousePos - Pivot().Position().xy();
  const std::optional<float> before = m_handAngle;
  m_handAngle = Length(hand) < kNoDirection ? std::nullopt : std::optional(AngleOf(hand));
  if (before && m_handAngle) m_behind += ShorterTurn(*before, *m_handAngle);
  const float pull = Clamp(m_behind, -rotationSpeed, rotationSpeed) * frames;
  if (Clock) Clock->AdjustTimeFromHandRotation(pull, IsHourHand);
  m_behind -= pull * turnsByPull;
  constexpr float kForgets = 14;
  if (TheClock.frame > 0) m_swing = Approach(m_swing, pull / TheClock.frame, TheClock.frame, kForgets);
  return Pivot().LocalRotation();
}
