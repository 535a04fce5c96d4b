// The shapes that are given by a few numbers.
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/EdgeCollider.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(BoxCollider)
REGISTER_COMPONENT(CapsuleCollider)
REGISTER_COMPONENT(CircleCollider)
REGISTER_COMPONENT(EdgeCollider)

void BoxCollider::SetSize(Vec2 size) {
  if (Same(size, m_size)) return;
  m_size = size;
  Reshaped();
}

// A size of kOfPicture means that none was chosen: the sprite's area less its margin is used, or a
// unit square without a sprite.
Rect BoxCollider::Box() const {
  constexpr float kEmptyMargin = 0.12f;  // that drawings have all round
  if (!Same(m_size, kOfPicture)) return Rect::Around({}, m_size);
  const auto* picture = object().Get<SpriteRenderer>();
  return picture && picture->sprite ? picture->AreaAt({}).Grown(-kEmptyMargin) : Rect::Around({}, {1, 1});
}

// A negative size counts as positive, so the corners keep running from low round to high: (-2, 1)
// about the origin gives (-1, -0.5) to (1, 0.5).
std::vector<Hull> BoxCollider::MakeShape() const {
  const Rect box = Box();
  const Vec2 half{std::abs(box.Size().x) / 2, std::abs(box.Size().y) / 2};
  const Vec2 low = box.Centre() - half, high = box.Centre() + half;
  return {Hull{4, {low, {high.x, low.y}, high, {low.x, high.y}}}};
}

void BoxCollider::Created() {
  // Must come before SetSize: with a size set, Box() lies around the origin and the picture's
  // centre is lost.
  SetOffset(Offset() + Box().Centre());  // once for all, or a later sprite would change them
  SetSize(Box().Size());
  Collider::Created();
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
  // A size of (1, 3) gives radius 0.5 and ends at (0, -1) and (0, 1). Equal sides leave no length
  // between the ends, hence the single point.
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
  // Written as i + 1 so that an empty list doesn't wrap below zero; fewer than two points give no
  // edges.
  for (std::size_t i = 0; i + 1 < m_points.size(); ++i) edges.push_back({2, {m_points[i], m_points[i + 1]}});
  return edges;
}
