#include "game/levels/tea_time/ClockHand_RotateObject.h"

#include <algorithm>
#include <cmath>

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
  m_turned = m_behind = m_swing = 0;
}

void ClockHand_RotateObject::Update() {
  RotateObject::Update();
  if (isBeingInteractedWith) return;
  if (!IsHourHand && Clock) LeaveRoom();
  constexpr float kFriction = 1.2f, kLeast = 300, kArrived = 0.5f;
  m_swing = Approach(m_swing, 0, TheClock.frame, kFriction);
  if (std::abs(m_swing) < kLeast) m_swing = 0;
  isSwinging = m_swing != 0 || std::abs(m_behind) > kArrived;
  if (!isSwinging || !Clock) return;
  Clock->AdjustTimeFromHandRotation(m_swing * TheClock.frame, IsHourHand);
  CatchUp();
}

void ClockHand_RotateObject::LeaveRoom() {
  constexpr float kNear = 28, kEnd = 0.375f;  // degrees, and a part of its length
  const Vec2 hands = ClockModel::GetHandRotationsForTime(Clock->CurrentTime());
  const bool isOverOther = std::abs(ShorterTurn(hands.x, hands.y)) < kNear;
  if (std::exchange(m_isOverOther, isOverOther) == isOverOther) return;
  auto& box = object().Need<BoxCollider>();
  const Vec2 size = box.Size();
  const float length = isOverOther ? size.y * kEnd : size.y / kEnd;
  box.SetSize({size.x, length});
  box.SetOffset(box.Offset() + Vec2{0, (size.y - length) / 2});
}

// A quick hand may go more than half way round within a frame: it hasn't turned back, then.
float ClockHand_RotateObject::Follow(Vec2 hand) {
  constexpr float kNoDirection = 0.25f, kQuick = 60;
  const Vec2 fromMiddle = hand - Pivot().Position().xy();
  const std::optional<float> before = m_handAngle;
  m_handAngle = Length(fromMiddle) < kNoDirection ? std::nullopt : std::optional(AngleOf(fromMiddle));
  if (!before || !m_handAngle) return m_turned = 0;
  float turned = ShorterTurn(*before, *m_handAngle);
  if (turned * m_turned < 0 && std::min(std::abs(turned), std::abs(m_turned)) > kQuick)
    turned += std::copysign(360.0f, m_turned);
  return m_turned = turned;
}

void ClockHand_RotateObject::CatchUp() {
  const float frames = std::min(TheClock.frame * 60, 6.0f);
  const float pull = Clamp(m_behind, -rotationSpeed, rotationSpeed) * frames;
  Clock->AdjustTimeFromHandRotation(pull, IsHourHand);
  m_behind -= pull * TurnsByPull();
}

float ClockHand_RotateObject::UpdateInputRotation(Vec2) {
  const float turned = Follow(mousePos);
  m_behind += turned;
  if (Clock) CatchUp();
  constexpr float kForgets = 20;
  if (TheClock.frame > 0)
    m_swing = Approach(m_swing, turned / TurnsByPull() / TheClock.frame, TheClock.frame, kForgets);
  return Pivot().LocalRotation();
}
