#include "game/levels/nothing_out_of_the_door/Broom.h"

#include <cmath>

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(Broom)

void Broom::OnPickup() {
  DragObjectBase::OnPickup();
  m_from = m_to = object().Position().xy();
  m_way = {};
}

void Broom::OnHeld() {
  constexpr float toTheMiddle = 0.85f;  // a step: the hand holds it there, or it would turn away from under it
  offsetPos = offsetPos * toTheMiddle;
  m_from = m_to;
  m_to = object().Position().xy();
  TurnAcross(m_to - m_from);
}

void Broom::TurnAcross(Vec2 step) {
  constexpr float smoothly = 0.2f, shortest = 0.015f;
  m_way = Lerp(m_way, step, smoothly);
  if (Length(m_way) < shortest) return;
  const float across = AngleOf(m_way) + 90, now = object().Rotation();
  float turn = std::remainder(across - now, 180.0f);  // it has bristles on both sides
  constexpr float part = 0.18f, most = 7;             // degrees a step
  object().SetRotation(now + Clamp(turn * part, -most, most));
}

Vec2 Broom::Sweep(Vec2 from, float before) const {
  const Heading along = HeadingOf(object().Rotation());
  const Vec2 head{along.cos, along.sin}, step = m_to - m_from;
  Vec2 ahead{-head.y, head.x};
  if (Vec2::Dot(step, ahead) < 0) ahead = ahead * -1;
  constexpr float least = 0.001f, wentUnder = 0.2f;
  const float side = Vec2::Dot(from - m_to, head), distance = Vec2::Dot(from - m_to, ahead);
  const bool isBeforeIt = Vec2::Dot(from - m_from, ahead) > -wentUnder && distance < before;
  if (!isBeingHeld || Vec2::Dot(step, ahead) < least || std::abs(side) > width / 2 || !isBeforeIt) return from;
  constexpr float gathers = 0.05f;  // for each unit of the way, towards the middle of the broom
  return from + ahead * (before - distance) - head * (side * gathers * Length(step));
}
