#include "engine/physics/Collider.h"

#include <cmath>

#include "engine/core/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"

REGISTER_COMPONENT(Collider)

Collider::~Collider() {
  if (m_ignoreRow >= 0 && Physics::Exists()) Physics::Get().Forget(*this);
}

unsigned Collider::Changes() { return s_changes + Rigidbody::s_changes + Transform::ParentChanges(); }

// ---- Settings

void Collider::SetOffset(Vec2 offset) {
  if (Same(offset, m_offset)) return;
  m_offset = offset;
  Reshaped();
}

void Collider::SetTrigger(bool isTrigger) {
  if (isTrigger == m_trigger) return;
  m_trigger = isTrigger;
  ++m_known.rules;
  ++s_changes;
}

void Collider::SetUsedByComposite(bool isUsed) {
  if (isUsed == m_usedByComposite) return;
  m_usedByComposite = isUsed;
  BeginAnew();
}

void Collider::Reshaped() {
  m_isShapeKnown = false;
  ++s_changes;
}

void Collider::BeginAnew() {
  ++m_known.age;
  ++s_changes;
}

// ---- The shape in the world

static bool AreSame(const Hull& a, const Hull& b) { return Same(a, b); }

const std::vector<Hull>& Collider::OwnShape() const {
  if (m_isShapeKnown && !IsShapeOutdated()) return m_shape;
  std::vector<Hull> shape = MakeShape();
  for (Hull& hull : shape) hull.Move(m_offset);
  m_isShapeKnown = true;
  if (std::equal(shape.begin(), shape.end(), m_shape.begin(), m_shape.end(), AreSame)) return m_shape;
  m_shape = std::move(shape);
  ++m_shapeVersion;
  return m_shape;
}

const std::vector<Hull>& Collider::WorldShape() const {
  OwnShape();
  if (m_shapePlaced != m_shapeVersion || !Same(object().Flat(), m_placedAt)) Place();
  return m_worldShape;
}

void Collider::Place() const {
  m_placedAt = object().Flat();
  m_worldShape.clear();
  for (const Hull& hull : m_shape) m_worldShape.push_back(hull.Placed(m_placedAt));
  m_worldBox = m_worldShape.empty() ? Rect{m_placedAt.at, m_placedAt.at} : BoxOf(m_worldShape);
  m_shapePlaced = m_shapeVersion;
  ++m_placeVersion;
}

Bounds Collider::WorldBounds() const {
  WorldShape();
  return Bounds::Of(m_worldBox);
}

bool Collider::Contains(Vec2 point) const { return ShapeContains(point) && IsLive(); }

bool Collider::ShapeContains(Vec2 point) const {
  const std::vector<Hull>& shape = WorldShape();
  if (!m_worldBox.Contains(point)) return false;
  for (const Hull& hull : shape)
    if (hull.Contains(point)) return true;
  return false;
}

Vec2 Collider::ClosestPoint(Vec2 point) const {
  if (ShapeContains(point)) return point;
  return m_worldShape.empty() ? m_placedAt.at : GapBetween({Hull::At(point)}, m_worldShape).onB;
}

// ---- Where it belongs

Rigidbody* Collider::Body() const {
  unsigned changes = Transform::ParentChanges() + Rigidbody::s_changes;
  Rigidbody* body = m_body;
  if (changes == m_bodyFoundAt && m_hasBody == (body != nullptr)) return body;
  body = Rigidbody::Carrying(object());
  m_body = body;
  m_hasBody = body != nullptr;
  m_isInScene = object().IsIn(World::Get().Scene());
  m_bodyFoundAt = changes;
  return body;
}

bool Collider::IsLive() const {
  if (!IsRunning() || m_usedByComposite) return false;
  const Rigidbody* body = Body();
  return m_isInScene && (!body || body->IsLive()) && !WorldShape().empty() &&
         std::isfinite(Length(m_worldBox.min) + Length(m_worldBox.max));
}

// ---- Hooks

void Collider::Created() {
  if (Physics::Exists()) Physics::Get().Add(*this);
}
void Collider::Enabled() { BeginAnew(); }
void Collider::Disabled() { BeginAnew(); }
void Collider::LayerChanged() { BeginAnew(); }
void Collider::SettingsAnimated() {
  ++m_known.rules;
  Reshaped();
}
void Collider::Destroyed() {
  if (m_known.number && Physics::Exists()) Physics::Get().Remove(*this);
}
