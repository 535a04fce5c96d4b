// The shapes that are given by a few numbers.
#include <cmath>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/EdgeCollider.h"

REGISTER_COMPONENT(BoxCollider)
REGISTER_COMPONENT(CapsuleCollider)
REGISTER_COMPONENT(CircleCollider)
REGISTER_COMPONENT(EdgeCollider)

void BoxCollider::SetSize(Vec2 size) {
  if (Same(size, m_size)) return;
  m_size = size;
  Reshaped();
}

std::vector<Hull> BoxCollider::MakeShape() const {
  float x = std::abs(m_size.x) / 2, y = std::abs(m_size.y) / 2;
  return {Hull{4, {{-x, -y}, {x, -y}, {x, y}, {-x, y}}}};
}

void CircleCollider::SetRadius(float radius) {
  if (radius == m_radius) return;
  m_radius = radius;
  Reshaped();
}

std::vector<Hull> CircleCollider::MakeShape() const { return {Hull{1, {}, std::abs(m_radius)}}; }

void CapsuleCollider::SetSize(Vec2 size) {
  if (Same(size, m_size)) return;
  m_size = size;
  Reshaped();
}

std::vector<Hull> CapsuleCollider::MakeShape() const {
  float x = std::abs(m_size.x) / 2, y = std::abs(m_size.y) / 2, round = std::min(x, y);
  if (x == y) return {Hull{1, {}, round}};
  Vec2 end{x - round, y - round};
  return {Hull{2, {-end, end}, round}};
}

void EdgeCollider::SetPoints(std::vector<Vec2> points) {
  m_points = std::move(points);
  Reshaped();
}

std::vector<Hull> EdgeCollider::MakeShape() const {
  std::vector<Hull> edges;
  for (std::size_t i = 0; i + 1 < m_points.size(); ++i) edges.push_back({2, {m_points[i], m_points[i + 1]}});
  return edges;
}
