/*
 * Turns colliders, sprites and interface elements into flat rectangles, and measures and places
 * such boxes. The BoxOf overloads feed the header's templates, which pass corners to IsAnyOnscreen
 * and edges to DistanceToEdges. The setters at the end move an element's edges through its
 * offsets.
 */
#include "game/helpers/Boxes.h"

#include <limits>

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/RectTransform.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Geometry.h"

namespace Helpers {

Rect BoxOf(const BoxCollider& collider) { return Rect::Around(collider.Offset(), collider.Size()); }
Rect BoxOf(const SpriteRenderer& renderer) { return renderer.WorldBounds().Flat(); }

Rect BoxOf(const RectTransform& element) {
  std::vector<Vec2> corners;
  for (Vec2 corner : element.WorldCorners()) corners.push_back(corner);
  return WorldToScreenBounds(CalculateBoundsFromPoints(corners)).Flat();
}

bool IsAnyOnscreen(const std::array<Vec2, 4>& corners) {
  return !std::all_of(corners.begin(), corners.end(), [](Vec2 corner) { return PointIsOutOfBounds(corner); });
}

float DistanceToEdges(const std::array<std::array<Vec2, 2>, 4>& edges, Vec2 point) {
  // Starts at the greatest float so that the first edge replaces it.
  float nearest = std::numeric_limits<float>::max();
  for (auto& [from, to] : edges)
    nearest = std::min(nearest, Length(NearestPointOnLineSegment(from, to, point) - point));
  return nearest;
}

Vec2 GetSpritePivotVector(const SpriteRenderer& renderer) {
  Rect box = BoxOf(renderer);
  // A share of the box's size per axis: an object at x 3 in a box from 1 to 5 gives 2 / 4 = 0.5.
  return (renderer.object().Position().xy() - box.min) / box.Size();
}

void SetTop(RectTransform& element, float inset) {
  // The upper right offset points outwards, so an inset of 10 is stored as -10; the lower left one
  // takes its inset unchanged.
  element.SetOffsets(element.OffsetMin(), {element.OffsetMax().x, -inset});
}
void SetRight(RectTransform& element, float inset) {
  element.SetOffsets(element.OffsetMin(), {-inset, element.OffsetMax().y});
}
void SetBottom(RectTransform& element, float inset) {
  element.SetOffsets({element.OffsetMin().x, inset}, element.OffsetMax());
}
void SetLeft(RectTransform& element, float inset) {
  element.SetOffsets({inset, element.OffsetMin().y}, element.OffsetMax());
}
void SetRect(RectTransform& element, float top, float right, float bottom, float left) {
  element.SetOffsets({left, bottom}, {-right, -top});
}

}  // namespace Helpers
