/*
 * Cuts closed paths into convex hulls by way of SplitOutline. Paths that were set come first;
 * without them the outline of the object's sprite is fetched when first needed and kept in
 * m_spriteOutline until SetPaths or Created clears it.
 */
#include "engine/physics/PolygonCollider.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/SplitOutline.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(PolygonCollider)

std::vector<PolygonCollider::Path> PolygonCollider::OutlineOf(const SpriteRenderer& picture) {
  if (!picture.sprite) return {};
  std::vector<Path> outline = picture.sprite->Outlines();
  // The outline is mirrored about the object's origin: flipX takes (2, 1) to (-2, 1).
  const Vec2 flip{picture.flipX ? -1.0f : 1.0f, picture.flipY ? -1.0f : 1.0f};
  for (Path& path : outline)
    for (Vec2& corner : path) corner = corner * flip;
  return outline;
}

const std::vector<PolygonCollider::Path>& PolygonCollider::Paths() const {
  if (!m_paths.empty()) return m_paths;
  const auto* picture = object().Get<SpriteRenderer>();
  if (m_spriteOutline.empty() && picture) m_spriteOutline = OutlineOf(*picture);
  return m_spriteOutline;
}

void PolygonCollider::SetPaths(std::vector<Path> paths) {
  m_paths = std::move(paths);
  m_spriteOutline.clear();
  Reshaped();
}

std::vector<Hull> PolygonCollider::MakeShape() const { return SplitOutline(Paths()); }

// With both lists empty no outline has been found yet, so the shape stays open to another try.
bool PolygonCollider::IsShapeOutdated() const { return m_paths.empty() && m_spriteOutline.empty(); }

void PolygonCollider::Created() {
  m_spriteOutline.clear();  // somebody may have asked for its bounds before it got its sprite
  Reshaped();
  Collider::Created();
}
