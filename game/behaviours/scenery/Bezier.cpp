#include "game/behaviours/scenery/Bezier.h"

#include "engine/render/LineRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Bezier)

void Bezier::Started() {
  pathPoints = GetBezierPoints();
  if (auto* line = object().Get<LineRenderer>(); line && !pathPoints.empty()) Draw(*line);
  GameEventManager::AddEventListener<GameEvent_ObjectIsMoving>(objectToReference, this, &Bezier::GetClosestPoint);
}

// Smoother than its few points.
void Bezier::Draw(LineRenderer& line) const {
  std::vector<Vec2> points = pathPoints;
  points.insert(points.begin(), points.front());
  points.push_back(points.back());
  constexpr int stretches = 100;
  line.points.clear();
  for (int i = 0; i <= stretches; ++i)
    line.points.push_back(GetPointOnSpline(static_cast<float>(i) / stretches, points));
}

std::vector<Vec2> Bezier::GetBezierPoints() const {
  if (controlPoints.size() < 4) return {};
  std::vector<Vec2> points;
  for (int i = 0; i <= 20; ++i) {
    const float t = i / 20.0f, u = 1 - t;
    const float weights[] = {u * u * u, 3 * t * u * u, 3 * t * t * u, t * t * t};
    Vec2& point = points.emplace_back();
    for (int k = 0; k < 4; ++k) point += controlPoints[k]->LocalPosition().xy() * weights[k];
  }
  return points;
}

Vec2 Bezier::GetPointOnSpline(float t, const std::vector<Vec2>& points) {
  const int spans = static_cast<int>(points.size()) - 3;
  if (spans < 1) return {};
  const int first = std::min(static_cast<int>(spans * t), spans - 1);
  const float u = spans * t - first;
  const Vec2 a = points[first], b = points[first + 1], c = points[first + 2], d = points[first + 3];
  return (b * 2 + (c - a) * u + (a * 2 - b * 5 + c * 4 - d) * (u * u) + (b * 3 - a - c * 3 + d) * (u * u * u)) * 0.5f;
}

void Bezier::GetClosestPoint(DragObject& moving) {
  const Vec2 place = moving.object().LocalPosition().xy();
  for (Vec2 point : pathPoints)
    if (Length(point - place) < Length(closestPoint - place)) closestPoint = point;
}
