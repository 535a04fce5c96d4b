#pragma once
#include <array>

#include "engine/maths/Geometry.h"

class BoxCollider;
class RectTransform;
class SpriteRenderer;

// Corners and edges of what is a box.
namespace Helpers {

Rect BoxOf(const BoxCollider& collider);     // in its object's own plane
Rect BoxOf(const SpriteRenderer& renderer);  // in the world
Rect BoxOf(const RectTransform& element);    // in the screen's pixels
inline Rect BoxOf(const Rect& box) { return box; }

template <class Box> std::array<Vec2, 4> BoxCorners(const Box& box) {  // against the clock from the lower left one
  Rect area = BoxOf(box);
  return {area.min, area.At({1, 0}), area.max, area.At({0, 1})};
}

template <class Box> std::array<std::array<Vec2, 2>, 4> BoxEdges(const Box& box) {  // top, right, bottom, left
  std::array<Vec2, 4> c = BoxCorners(box);
  return {{{c[3], c[2]}, {c[1], c[2]}, {c[0], c[1]}, {c[0], c[3]}}};
}

bool IsAnyOnscreen(const std::array<Vec2, 4>& corners);
template <class Box> bool BoxIsOnscreen(const Box& box) { return IsAnyOnscreen(BoxCorners(box)); }  // any corner

float DistanceToEdges(const std::array<std::array<Vec2, 2>, 4>& edges, Vec2 point);
template <class Box> float DistanceToBox(const Box& box, Vec2 point) {  // to the nearest edge, also from inside
  return DistanceToEdges(BoxEdges(box), point);
}

// Where the renderer's object lies within what it shows: 0 is the left or lower edge, 1 the right or upper one.
Vec2 GetSpritePivotVector(const SpriteRenderer& renderer);

// How far a stretched element's edges lie inside those of its parent, in canvas pixels.
void SetTop(RectTransform& element, float inset);
void SetRight(RectTransform& element, float inset);
void SetBottom(RectTransform& element, float inset);
void SetLeft(RectTransform& element, float inset);
void SetRect(RectTransform& element, float top, float right, float bottom, float left);

}  // namespace Helpers
