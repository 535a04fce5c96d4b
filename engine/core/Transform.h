#pragma once
#include <vector>

#include "engine/core/Ref.h"
#include "engine/maths/Geometry.h"
#include "engine/maths/Numbers.h"

class SceneObject;

// What a scene object has of a place: its own below its parent, and from that the one in the world.
// Rotation is about z in degrees and reads in [0, 360); in the world it is the sum of those above, also where a scale
// mirrors. What a zero scale has flattened comes back as 0.
class Transform : public Object {
 public:
  Vec3 Position() const { return Vec3(World().flat.at, World().z); }
  float Rotation() const { return FullAngle(World().rotation); }
  Vec3 Scale() const { return World().scale; }
  Vec3 LocalPosition() const { return m_position; }
  float LocalRotation() const { return FullAngle(m_rotation); }
  Vec3 LocalScale() const { return m_scale; }

  void SetPosition(Vec3 position);
  void SetRotation(float degrees);
  void SetLocalPosition(Vec3 position) {
    m_position = position;
    Moved();
  }
  void SetLocalRotation(float degrees) {
    m_rotation = degrees;
    m_heading = HeadingOf(degrees);
    Moved();
  }
  void SetLocalScale(Vec3 scale) {
    m_scale = scale;
    Moved();
  }

  unsigned Writes() const { return m_writes; }  // rises with each of these, also when nothing changes

  Vec3 ToWorld(Vec3 point) const;
  Vec3 ToLocal(Vec3 point) const;
  const Affine& Flat() const { return World().flat; }  // from its own plane to the world's
  Affine LocalFlat() const;                            // to its parent's

  // All whose place, parent or activity has changed since the last call; what stands below them has moved along.
  // For physics, which is the only one to ask.
  static std::vector<SceneObject*> TakeMoved();
  // Rises whenever any object changes its parent. What was found by walking up holds until then.
  static unsigned ParentChanges() { return s_parentChanges; }

 protected:
  struct Placement {
    Affine flat;
    float z = 0, rotation = 0;
    Vec3 scale{1, 1, 1};
  };

  const Placement& World() const {
    if (m_stale) FindPlacement();
    return m_world;
  }
  void FindPlacement() const;
  void Moved() {
    ++m_writes;
    if (!m_reported) Report();
    if (!m_stale) MarkStale();
  }
  void MarkStale();
  void Report();

  mutable bool m_stale = true;  // then so is everything below
  bool m_reported = false;      // waits in s_moved
  SceneObject* m_parent = nullptr;
  std::vector<SceneObject*> m_children;
  static inline std::vector<SceneObject*> s_moved;
  static inline unsigned s_parentChanges = 0;

 private:
  friend class TreeCopier;
  friend class World;
  Vec3 m_position, m_scale{1, 1, 1};
  float m_rotation = 0;
  unsigned m_writes = 0;
  Heading m_heading;
  mutable Placement m_world;
};
