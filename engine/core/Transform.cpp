/*
 * Works out where objects stand only when someone asks. A write marks the object and everything
 * below it as stale, and the next reader combines the parent's placement with the local values,
 * going up as far as needed. The first write after a TakeMoved also enters the object in a static
 * list for physics.
 */
#include <utility>

#include "engine/core/SceneObject.h"

void Transform::SetPosition(Vec3 position) { SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position); }
void Transform::SetRotation(float degrees) {
  // Below a parent turned by 90, asking for 30 stores -60, which LocalRotation reads as 300.
  SetLocalRotation(m_parent ? degrees - m_parent->World().rotation : degrees);
}

void Transform::MarkStale() {
  m_stale = true;
  // A stale child is skipped, since everything below it is stale already: FindPlacement freshens
  // the parent before the child.
  for (SceneObject* child : m_children)
    if (!child->m_stale) child->MarkStale();
}

void Transform::Report() {
  m_reported = true;
  s_moved.push_back(static_cast<SceneObject*>(this));
}

std::vector<SceneObject*> Transform::TakeMoved() {
  for (SceneObject* object : s_moved) object->m_reported = false;
  return std::exchange(s_moved, {});
}

Affine Transform::LocalFlat() const {
  return {{m_heading.cos * m_scale.x, m_heading.sin * m_scale.x},
          {-m_heading.sin * m_scale.y, m_heading.cos * m_scale.y},
          m_position.xy()};
}

void Transform::FindPlacement() const {
  static const Placement nowhere;
  const Placement& above = m_parent ? m_parent->World() : nowhere;
  m_world.flat = above.flat * LocalFlat();
  m_world.z = above.z + m_position.z * above.scale.z;
  m_world.scale = above.scale * m_scale;
  m_world.rotation = above.rotation + m_rotation;
  m_stale = false;
}

Vec3 Transform::ToWorld(Vec3 point) const {
  const Placement& world = World();
  return Vec3(world.flat(point.xy()), world.z + point.z * world.scale.z);
}

// Undone one object after the other, so that a scale of 0 costs its own axis only.
Vec3 Transform::ToLocal(Vec3 point) const {
  Vec3 from = (m_parent ? m_parent->ToLocal(point) : point) - m_position;
  float x = m_heading.cos * from.x + m_heading.sin * from.y, y = m_heading.cos * from.y - m_heading.sin * from.x;
  return {m_scale.x ? x / m_scale.x : 0, m_scale.y ? y / m_scale.y : 0, m_scale.z ? from.z / m_scale.z : 0};
}
