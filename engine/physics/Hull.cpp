/*
 * Measures convex hulls: their boxes, what they contain, the gap between two and the way one can
 * go before it meets another. GapBetween is the core. It tries the edge normals of both hulls,
 * turns to the nearest corners and edges when the cores do not overlap, and takes off the radii
 * last. Contains, for round hulls, and WayUntilMeeting are built on it. A hull needs at least one
 * point, since points[0] is read without a check.
 */
#include "engine/physics/Hull.h"

#include <cmath>
#include <limits>

#include "engine/maths/Numbers.h"
#include "engine/maths/Polygon.h"

constexpr float kFar = std::numeric_limits<float>::max();

static float SquaredDistance(Vec2 a, Vec2 b) { return Vec2::Dot(a - b, a - b); }

static Vec2 Direction(Vec2 v) {  // exact also for tiny edges
  float length = std::sqrt(Vec2::Dot(v, v));
  return length > 0 ? v * (1 / length) : Vec2();
}

// ---- One hull

bool Same(const Hull& a, const Hull& b) {
  // The order of the points counts too: the same outline begun at another corner is not the same
  // hull.
  if (a.count != b.count || a.radius != b.radius) return false;
  for (int i = 0; i < a.count; ++i)
    if (!Same(a.points[i], b.points[i])) return false;
  return true;
}

Rect Hull::Box() const {
  Rect box{points[0], points[0]};
  for (int i = 1; i < count; ++i) box = Joined(box, {points[i], points[i]});
  return box.Grown(radius);
}

Rect BoxOf(const std::vector<Hull>& shape) {
  Rect box = shape[0].Box();
  for (const Hull& hull : shape) box = Joined(box, hull.Box());
  return box;
}

bool Hull::Contains(Vec2 point) const {
  if (radius > 0) return GapBetween(At(point), *this).distance <= 0;
  // The crosses add up to twice the area: the middle of a unit square gives four times 0.5. An
  // edge without a radius gives 0 for a point on it, so it contains nothing.
  float area = 0;
  for (int i = 0; i < count; ++i) {
    Vec2 corner = points[i], edge = points[i + 1 < count ? i + 1 : 0] - corner;
    float inwards = Vec2::Cross(edge, point - corner);
    if (inwards < -1e-6f) return false;  // close enough that no crack opens between two pieces
    area += inwards;
  }
  return area > 1e-6f;
}

Hull Hull::Placed(const Affine& at) const {
  Hull placed;
  placed.count = count;
  placed.radius = radius > 0 ? radius * std::sqrt(std::max(Vec2::Dot(at.x, at.x), Vec2::Dot(at.y, at.y))) : 0;
  bool isMirrored = at.Area() < 0;
  // Mirroring turns the winding round. Storing the points backwards keeps them against the clock,
  // which Contains and the outward normals of WidestAxis rely on.
  for (int i = 0; i < count; ++i) placed.points[isMirrored ? count - 1 - i : i] = at(points[i]);
  return placed;
}

void Hull::Move(Vec2 by) {
  for (int i = 0; i < count; ++i) points[i] += by;
}

std::vector<Vec2> Hull::Outline() const {
  if (radius <= 0) return {points, points + count};
  constexpr int chords = 32;
  std::vector<Vec2> outline;
  for (int i = 0; i < chords; ++i) {
    // The half step keeps the directions off the axes. For a level capsule, 84.4 and 95.6 degrees
    // pick opposite ends at the same height, so its long side stays level.
    float angle = 2 * kPi * (static_cast<float>(i) + 0.5f) / chords;
    Vec2 outwards{std::cos(angle), std::sin(angle)}, corner = points[0];
    for (int k = 1; k < count; ++k)
      if (Vec2::Dot(points[k] - corner, outwards) > 1e-6f) corner = points[k];
    outline.push_back(corner + outwards * radius);
  }
  return outline;
}

// ---- Two hulls

// The edge normal of a along which b is furthest away.
static float WidestAxis(const Hull& a, const Hull& b, Vec2& axis) {
  // A single point has no edges: the result stays at -kFar and the axis keeps what the caller put
  // in. With two points the loop wraps round and tries the edge from both sides.
  float widest = -kFar;
  for (int i = 0; a.count > 1 && i < a.count; ++i) {
    // Against the clock, (y, -x) of an edge points outwards: a bottom edge (1, 0) gives (0, -1).
    Vec2 edge = a.points[(i + 1) % a.count] - a.points[i], normal = Direction({edge.y, -edge.x});
    float nearest = kFar;
    for (int j = 0; j < b.count; ++j) nearest = std::min(nearest, Vec2::Dot(normal, b.points[j] - a.points[i]));
    if (nearest > widest) widest = nearest, axis = normal;
  }
  return widest;
}

// For cores that are apart: the nearest corner and edge.
static void FindNearestPoints(const Hull& a, const Hull& b, HullGap& gap) {
  float nearest = kFar;
  auto look = [&](Vec2 onA, Vec2 onB) {
    float distance = SquaredDistance(onA, onB);
    if (distance < nearest) nearest = distance, gap.onA = onA, gap.onB = onB;
  };
  for (int i = 0; i < a.count; ++i)
    for (int j = 0; j < b.count; ++j) {
      look(a.points[i], NearestOnEdge(a.points[i], b.points[j], b.points[(j + 1) % b.count]));
      look(NearestOnEdge(b.points[j], a.points[i], a.points[(i + 1) % a.count]), b.points[j]);
    }
  gap.distance = std::sqrt(nearest);
  // Cores that touch have no direction between their points, so the normal the caller found stays.
  if (gap.distance > 1e-6f) gap.normal = (gap.onB - gap.onA) * (1 / gap.distance);
  gap.onA += gap.normal * a.radius;
  gap.onB -= gap.normal * b.radius;
}

HullGap GapBetween(const Hull& a, const Hull& b) {
  Vec2 fromA{0, 1}, fromB{0, -1};
  float alongA = WidestAxis(a, b, fromA), alongB = WidestAxis(b, a, fromB);
  // The axis of b points from b to a, so it is turned round. Two single points at one spot have no
  // axis at all and end up with (0, 1).
  HullGap gap{std::max(alongA, alongB), alongA >= alongB ? fromA : -fromB, a.points[0], b.points[0]};
  // Two single points come out at -kFar, which means no axis rather than an overlap, so they still
  // go on to FindNearestPoints.
  bool coresOverlap = gap.distance < -1e-6f && (a.count > 1 || b.count > 1);
  if (!coresOverlap) FindNearestPoints(a, b, gap);
  // Circles of radius 1 with centres 1.5 apart come to 1.5 - 2 = -0.5.
  gap.distance -= a.radius + b.radius;
  return gap;
}

HullGap GapBetween(const std::vector<Hull>& a, const std::vector<Hull>& b) {
  HullGap nearest{kFar};
  for (const Hull& ofA : a)
    for (const Hull& ofB : b)
      if (HullGap gap = GapBetween(ofA, ofB); gap.distance < nearest.distance) nearest = gap;
  return nearest;
}

// The distance of two convex shapes is a convex function of the way moved, so Newton steps never overshoot.
float WayUntilMeeting(Hull a, Vec2 direction, float farthest, const Hull& b, Vec2* normal) {
  float way = 0;
  for (int i = 0; i < 40; ++i) {
    HullGap gap = GapBetween(a, b);
    if (normal) *normal = -gap.normal;
    if (gap.distance <= 1e-4f) return way;
    float speed = Vec2::Dot(direction, gap.normal);
    // Moving along b or away from it is a miss. Otherwise the step is the gap over the closing
    // speed: a gap of 3 at speed 0.5 takes 6, and the same sum tells whether that is too far.
    if (speed <= 1e-6f || way + gap.distance / speed > farthest) return -1;
    way += gap.distance / speed;
    a.Move(direction * (gap.distance / speed));
  }
  // After 40 steps the way so far counts as the meeting, even if the gap is still above 1e-4.
  return way;
}
