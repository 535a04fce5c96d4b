#pragma once
#include "engine/maths/Geometry.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"

// Points, areas and boxes in the world's plane. What is made of flat things has z 0.
namespace Helpers {

Vec2 NearestPointOnLineSegment(Vec2 origin, Vec2 end, Vec2 point);
// How far along from a to b it lies, not limited; 0 when they meet.
float VectorInverseLerp(Vec3 a, Vec3 b, Vec3 value);

// ---- Colliders
bool IsInside(const Collider& collider, Vec2 point);  // also one whose object is inactive, but none that is disabled
bool IsInsideAreas(const std::vector<Ref<Collider>>& areas, Vec2 point);
float ColliderArea(const Collider& collider);                               // of its box in the world
bool CollidersIntersect2D(const Collider& a, const Collider& b);            // their boxes; touching is enough
bool ColliderIsInsideArea(const Collider& collider, const Collider& area);  // their boxes
void IgnoreCollision(Collider* a, Collider* b, bool ignore);                // either may be missing
Bounds GetRawBounds(const Collider& collider);  // sized as if its object were neither turned nor scaled

// ---- Boxes
Bounds CalculateCombinedBounds(const std::vector<Bounds>& bounds);
Bounds CalculateBoundsFromPoints(const std::vector<Vec2>& points);
Vec2 CalculateGeometricMedian(const std::vector<SceneObject*>& objects, bool calculateLocal);  // of their box
Bounds Bounds2D(const Bounds& bounds);
bool PointIsWithinBounds(Vec3 point, const Bounds& bounds);  // whatever its z
bool BoundsIntersect2D(const Bounds& a, const Bounds& b);    // touching is enough
bool BoundsIsInsideArea(const Bounds& bounds, const Bounds& area);
Vec2 RandomPointInBounds(Random& random, const Bounds& bounds);  // two draws, x first
Vec2 RandomPointInDisc(Random& random);                          // of radius 1: two draws, the direction first

std::vector<Vec2> TransformPoints(const SceneObject& object, const std::vector<Vec2>& points);  // to the world

}  // namespace Helpers
