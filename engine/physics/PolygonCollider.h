#pragma once
#include "engine/physics/Collider.h"

class SpriteRenderer;

// An area of any shape. Without paths it takes the outline of the sprite that the object shows when the collider begins
// to live; a later sprite takes a new collider, or SetPaths with none.
class PolygonCollider : public Collider {
 public:
  using Path = std::vector<Vec2>;  // closed, in the object's own plane

  // One inside another is a hole.
  const std::vector<Path>& Paths() const;
  void SetPaths(std::vector<Path> paths);
  static std::vector<Path> OutlineOf(const SpriteRenderer& picture);  // of what it shows, as it is flipped

  SETTINGS(Collider, m_paths)

 protected:
  std::vector<Hull> MakeShape() const override;
  bool IsShapeOutdated() const override;
  void Created() override;

 private:
  std::vector<Path> m_paths;
  mutable std::vector<Path> m_spriteOutline;
};
