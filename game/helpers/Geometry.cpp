/*
 * Answers questions about points, colliders and boxes in the plane. The tests between two
 * colliders compare their world boxes and not their exact shapes, whereas IsInside asks the shape
 * itself. Lists of boxes or points end in CalculateCombinedBounds, which drops z. GetRawBounds
 * leads there too for polygons and composites, and is called again for each part of a composite.
 */
#include "game/helpers/Geometry.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/CompositeCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"

namespace Helpers {

Vec2 NearestPointOnLineSegment(Vec2 origin, Vec2 end, Vec2 point) {
  Vec2 direction = Unit(end - origin);
  // The dot product is the distance along the line, and the clamp keeps it on the segment: from
  // (0, 0) to (10, 0), the point (13, 4) gives 13, limited to 10, and so the end itself.
  return origin + direction * Clamp(Vec2::Dot(point - origin, direction), 0, Length(end - origin));
}

float VectorInverseLerp(Vec3 a, Vec3 b, Vec3 value) {
  float square = Vec3::Dot(b - a, b - a);
  // Dividing by the squared length turns the projection into a fraction: with a at 0, b at 10 and
  // the value at 15 on one axis, 150 / 100 gives 1.5.
  return square > 0 ? Vec3::Dot(value - a, b - a) / square : 0;
}

// ---- Colliders

bool IsInside(const Collider& collider, Vec2 point) {
  // A point inside is its own closest point and comes back unchanged, which is why exact equality
  // works here.
  return collider.IsEnabled() && collider.ClosestPoint(point) == point;
}

bool IsInsideAreas(const std::vector<Ref<Collider>>& areas, Vec2 point) {
  return std::any_of(areas.begin(), areas.end(), [&](Collider* area) { return area && IsInside(*area, point); });
}

float ColliderArea(const Collider& collider) {
  Vec3 size = collider.WorldBounds().Size();
  return size.x * size.y;
}

bool CollidersIntersect2D(const Collider& a, const Collider& b) {
  return BoundsIntersect2D(a.WorldBounds(), b.WorldBounds());
}

bool ColliderIsInsideArea(const Collider& collider, const Collider& area) {
  return BoundsIsInsideArea(collider.WorldBounds(), area.WorldBounds());
}

void IgnoreCollision(Collider* a, Collider* b, bool ignore) {
  if (a && b) Physics::Get().IgnoreCollision(*a, *b, ignore);
}

static Bounds RawBoundsOfParts(const CompositeCollider& composite) {
  std::vector<Bounds> parts;
  for (const Collider* part : composite.Parts()) parts.push_back(GetRawBounds(*part));
  // The joined boxes of the parts give only the extents. The centre is the object's position, even
  // where the parts lie to one side of it.
  return {composite.object().Position(), CalculateCombinedBounds(parts).extents};
}

Bounds GetRawBounds(const Collider& collider) {
  Bounds world = collider.WorldBounds();
  if (auto* box = dynamic_cast<const BoxCollider*>(&collider)) return {world.centre, box->Size() * 0.5f};
  if (auto* capsule = dynamic_cast<const CapsuleCollider*>(&collider)) return {world.centre, capsule->Size() * 0.5f};
  if (dynamic_cast<const CircleCollider*>(&collider)) return world;
  if (auto* composite = dynamic_cast<const CompositeCollider*>(&collider)) return RawBoundsOfParts(*composite);
  if (auto* polygon = dynamic_cast<const PolygonCollider*>(&collider)) {
    std::vector<Vec2> points;
    for (const PolygonCollider::Path& path : polygon->Paths()) points.insert(points.end(), path.begin(), path.end());
    return CalculateBoundsFromPoints(points);
  }
  // A kind of collider not handled above is logged and keeps its world box, with turn and scale
  // still in it.
  LogError("Cannot find calculation for collider attached to " + collider.object().name);
  return world;
}

// ---- Boxes

Bounds CalculateCombinedBounds(const std::vector<Bounds>& bounds) {
  if (bounds.empty()) return {};
  // Starting from the first box, and not from a default one, keeps the origin out of the result
  // when all boxes lie away from it.
  Bounds all = bounds[0];
  for (const Bounds& box : bounds) all = all.With(box);
  return Bounds2D(all);
}

Bounds CalculateBoundsFromPoints(const std::vector<Vec2>& points) {
  std::vector<Bounds> boxes;
  for (Vec2 point : points) boxes.push_back({point, {}});
  return CalculateCombinedBounds(boxes);
}

// The middle of the box around the positions, so only the outermost objects count: x at 0, 1 and
// 10 gives 5. The list may not hold null.
Vec2 CalculateGeometricMedian(const std::vector<SceneObject*>& objects, bool calculateLocal) {
  std::vector<Vec2> places;
  for (const SceneObject* object : objects)
    places.push_back((calculateLocal ? object->LocalPosition() : object->Position()).xy());
  return CalculateBoundsFromPoints(places).centre.xy();
}

Bounds Bounds2D(const Bounds& bounds) { return {bounds.centre.xy(), bounds.extents.xy()}; }

bool PointIsWithinBounds(Vec3 point, const Bounds& bounds) { return Bounds2D(bounds).Contains(point.xy()); }

bool BoundsIntersect2D(const Bounds& a, const Bounds& b) { return Bounds2D(a).Overlaps(Bounds2D(b)); }

bool BoundsIsInsideArea(const Bounds& bounds, const Bounds& area) {
  // Only the centres lose their z, the extents keep theirs. A box that is deeper than the area is
  // therefore not inside it, however well it fits in the plane.
  Bounds inner{bounds.centre.xy(), bounds.extents}, outer{area.centre.xy(), area.extents};
  return outer.Contains(inner.Min()) && outer.Contains(inner.Max());
}

Vec2 RandomPointInBounds(Random& random, const Bounds& bounds) {
  Vec3 low = bounds.Min(), high = bounds.Max();
  // Drawn in a statement of its own, so that x plainly takes the first draw; swapping the two
  // would change the points that the same random sequence gives.
  float x = random.Float(low.x, high.x);
  return {x, random.Float(low.y, high.y)};
}

Vec2 RandomPointInDisc(Random& random) {
  const Heading heading = HeadingOf(random.Float(0, 360));
  // The root spreads the points evenly over the area. Half the radius encloses a quarter of the
  // disc, and a draw of 0.25 gives just 0.5; without the root they would crowd around the middle.
  return heading.Turned({std::sqrt(random.Unit()), 0});
}

std::vector<Vec2> TransformPoints(const SceneObject& object, const std::vector<Vec2>& points) {
  std::vector<Vec2> inWorld;
  for (Vec2 point : points) inWorld.push_back(object.ToWorld(point).xy());
  return inWorld;
}

}  // namespace Helpers
