#include "game/levels/wool/YarnEnd.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/Level.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(YarnEnd)

constexpr int kStretches = 24;

Vec2 YarnEnd::LevelAt() const { return m_level ? m_level->object().Position().xy() : Vec2(); }
Vec2 YarnEnd::Top() const { return object().Position().xy() - LevelAt(); }

void YarnEnd::Started() {
  m_level = object().GetInParents<Level>(Inactive::Included);
  Vec2 at = Top();
  for (int i = 0; i <= kStretches; ++i) {
    m_knots.push_back({at, at});
    if (at.y > floor) at.y = std::max(at.y - length / kStretches, floor);
    else at.x += length / kStretches;
  }
}

void YarnEnd::PhysicsStep() {
  if (m_knots.empty()) return;
  constexpr float fall = 0.006f, keepsSwinging = 0.96f, slidesOnFloor = 0.5f;  // a step
  for (Knot& knot : m_knots) {
    const Vec2 swing = (knot.at - knot.before) * keepsSwinging;
    knot.before = knot.at;
    knot.at += knot.at.y <= floor ? Vec2{swing.x * slidesOnFloor, std::max(swing.y, 0.0f)} : swing - Vec2{0, fall};
  }
  constexpr float step = 1 / 60.0f, woundUp = 0.05f;
  m_unwound = Approach(m_unwound, ball && ball->Placed() ? woundUp : 1, step, 4);
  const float stretch = length * m_unwound / kStretches;
  LieDown(stretch);
  constexpr int rounds = 12;  // the more, the less it stretches
  for (int round = 0; round < rounds; ++round) {
    m_knots[0].at = Top();
    for (std::size_t i = 1; i < m_knots.size(); ++i) {
      Vec2 &upper = m_knots[i - 1].at, &lower = m_knots[i].at;
      const Vec2 between = lower - upper;
      const float distance = Length(between);
      if (distance <= stretch) continue;
      const Vec2 tooFar = between * ((distance - stretch) / distance);
      if (i > 1) upper += tooFar * 0.5f;
      lower -= tooFar * (i > 1 ? 0.5f : 1);
      lower.y = std::max(lower.y, floor);
    }
  }
}

// What has fallen in a heap uncoils along the floor.
void YarnEnd::LieDown(float stretch) {
  constexpr float uncoils = 0.1f;
  for (std::size_t i = 1; i < m_knots.size(); ++i) {
    Knot& knot = m_knots[i];
    const float isShort = m_knots[i - 1].at.x + stretch - knot.at.x;
    if (knot.at.y > floor || m_knots[i - 1].at.y > floor || isShort <= 0) continue;
    for (std::size_t next = i; next < m_knots.size(); ++next) m_knots[next].at.x += isShort * uncoils;
  }
}

void YarnEnd::LateUpdate() {
  auto* line = object().Get<LineRenderer>();
  if (!line || m_knots.empty()) return;
  line->worldSpace = true;
  line->points.clear();
  const Vec2 moved = LevelAt() + Top() - m_knots[0].at;  // since the last step
  for (std::size_t i = 0; i < m_knots.size(); ++i) {
    const Vec2 along = Unit(m_knots[i].at - m_knots[i ? i - 1 : 0].at);
    const float curl = 0.06f * m_unwound * std::sin(static_cast<float>(i) * 0.75f);  // as it was wound
    line->points.push_back(Vec3(m_knots[i].at + moved + Vec2{-along.y, along.x} * curl));
  }
}
