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
  m_turned = m_behind = 0;
}

void ClockHand_RotateObject::Update() {
  RotateObject::Update();
  if (!isBeingInteractedWith && !IsHourHand && Clock) LeaveRoom();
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

float ClockHand_RotateObject::UpdateInputRotation(Vec2) {
  m_behind += Follow(mousePos);
  const float frames = std::min(TheClock.frame * 60, 6.0f);
  const float pull = Clamp(m_behind, -rotationSpeed, rotationSpeed) * frames;
  if (Clock) Clock->AdjustTimeFromHandRotation(pull, IsHourHand);
  m_behind -= pull * (IsHourHand ? 1 / 12.0f : 1 / 10.0f);
  return Pivot().LocalRotation();
}
