#include "engine/physics/PolygonCollider.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/SplitOutline.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(PolygonCollider)

const std::vector<PolygonCollider::Path>& PolygonCollider::Paths() const {
  if (!paths.empty() || !m_spriteOutline.empty()) return paths.empty() ? m_spriteOutline : paths;
  const SpriteRenderer* beside = object().Get<SpriteRenderer>();
  if (!beside || !beside->sprite) return paths;
  m_spriteOutline = beside->sprite->Outlines();
  Vec2 flip{beside->flipX ? -1.0f : 1.0f, beside->flipY ? -1.0f : 1.0f};
  for (Path& path : m_spriteOutline)
    for (Vec2& corner : path) corner = corner * flip;
  return m_spriteOutline;
}

void PolygonCollider::SetPaths(std::vector<Path> newPaths) {
  paths = std::move(newPaths);
  m_spriteOutline.clear();
  Reshaped();
}

std::vector<Hull> PolygonCollider::MakeShape() const { return SplitOutline(Paths()); }

bool PolygonCollider::IsShapeOutdated() const { return paths.empty() && m_spriteOutline.empty(); }

void PolygonCollider::Created() {
  m_spriteOutline.clear();  // somebody may have asked for its bounds before it got its sprite
  Reshaped();
  Collider::Created();
}
