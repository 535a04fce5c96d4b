#include "engine/maths/Polygon.h"

#include "engine/maths/Numbers.h"

Vec2 NearestOnEdge(Vec2 point, Vec2 from, Vec2 to) {
  Vec2 edge = to - from;
  float length = Vec2::Dot(edge, edge);
  return length > 0 ? from + edge * Clamp01(Vec2::Dot(point - from, edge) / length) : from;
}

std::vector<Vec2> CutAlong(const std::vector<Vec2>& shape, Vec2 normal, float offset) {
  std::vector<Vec2> kept;
  for (std::size_t i = 0; i < shape.size(); ++i) {
    Vec2 a = shape[i], b = shape[(i + 1) % shape.size()];
    float beyondA = Vec2::Dot(normal, a) - offset, beyondB = Vec2::Dot(normal, b) - offset;
    if (beyondA <= 0) kept.push_back(a);
    if (beyondA * beyondB < 0) kept.push_back(a + (b - a) * (beyondA / (beyondA - beyondB)));
  }
  return kept;
}

AreaMass MassOf(const std::vector<Vec2>& shape) {
  AreaMass mass;
  for (std::size_t i = 0; i < shape.size(); ++i) {
    Vec2 a = shape[i], b = shape[(i + 1) % shape.size()];
    float twice = Vec2::Cross(a, b);
    mass.area += twice / 2;
    mass.centre += (a + b) * (twice / 6);
    mass.inertia += twice / 12 * (Vec2::Dot(a, a) + Vec2::Dot(a, b) + Vec2::Dot(b, b));
  }
  if (mass.area > 0) mass.centre *= 1 / mass.area;
  return mass;
}
