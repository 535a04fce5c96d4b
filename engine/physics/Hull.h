#pragma once
#include <vector>

#include "engine/maths/Geometry.h"

// The convex outline around one to eight points, grown by a radius. One point is a circle, two are a capsule or,
// without a radius, an edge; more are a polygon. Every collider is made of these.
struct Hull {
  static constexpr int kMostPoints = 8;
  int count = 0;
  Vec2 points[kMostPoints];  // against the clock
  float radius = 0;

  static Hull At(Vec2 point) { return {1, {point}}; }
  bool HasArea() const { return count > 2 || radius > 0; }
  bool Contains(Vec2 point) const;  // its edge belongs to it
  Rect Box() const;
  Hull Placed(const Affine& at) const;  // a round one stays round: uneven scales grow it by the larger
  std::vector<Vec2> Outline() const;    // arcs as short chords
  void Move(Vec2 by);
};
bool Same(const Hull& a, const Hull& b);
Rect BoxOf(const std::vector<Hull>& shape);  // of at least one

struct HullGap {
  float distance = 0;  // below 0: how deep they overlap
  Vec2 normal;         // from a to b
  Vec2 onA, onB;       // the nearest points; where they overlap, one point of each
};
HullGap GapBetween(const Hull& a, const Hull& b);
HullGap GapBetween(const std::vector<Hull>& a, const std::vector<Hull>& b);  // the least one; endless without hulls

// How far `a` can move along a direction of length 1 until it meets `b`: 0 when they overlap, below 0 for a miss.
float WayUntilMeeting(Hull a, Vec2 direction, float farthest, const Hull& b, Vec2* normal = nullptr);
