#include "game/helpers/Boxes.h"

#include <limits>

#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Geometry.h"

namespace Helpers {

Rect BoxOf(const BoxCollider& collider) { return Rect::Around(collider.Offset(), collider.Size()); }
Rect BoxOf(const SpriteRenderer& renderer) { return renderer.WorldBounds().Flat(); }

bool IsAnyOnscreen(const std::array<Vec2, 4>& corners) {
  return !std::all_of(corners.begin(), corners.end(), [](Vec2 corner) { return PointIsOutOfBounds(corner); });
}

float DistanceToEdges(const std::array<std::array<Vec2, 2>, 4>& edges, Vec2 point) {
  float nearest = std::numeric_limits<float>::max();
  for (auto& [from, to] : edges)
    nearest = std::min(nearest, Length(NearestPointOnLineSegment(from, to, point) - point));
  return nearest;
}

Vec2 GetSpritePivotVector(const SpriteRenderer& renderer) {
  Rect box = BoxOf(renderer);
  return (renderer.object().Position().xy() - box.min) / box.Size();
}

}  // namespace Helpers
