#pragma once
#include "engine/physics/Collider.h"

// An area of any shape. Content that gives no paths gets the outline of the sprite that the object shows when the
// collider is first needed; a later sprite takes a new collider.
class PolygonCollider : public Collider {
 public:
  using Path = std::vector<Vec2>;  // closed, in the object's own plane

  // One inside another is a hole.
  const std::vector<Path>& Paths() const;
  void SetPaths(std::vector<Path> newPaths);

  SETTINGS(Collider, paths)

 protected:
  std::vector<Hull> MakeShape() const override;

 private:
  std::vector<Path> paths;
  mutable std::vector<Path> m_spriteOutline;
};
