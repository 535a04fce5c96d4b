#include "game/behaviours/followers/TrackGeometricMedian.h"

#include "engine/core/SceneObject.h"
#include "game/helpers/Geometry.h"

REGISTER_COMPONENT(TrackGeometricMedian)

void TrackGeometricMedian::Started() {
  std::vector<SceneObject*> below = object().Tree(Inactive::LeftOut);
  below.erase(below.begin());
  if (!below.empty()) m_medianOffset = Helpers::CalculateGeometricMedian(below, true);
}

void TrackGeometricMedian::Update() {
  std::vector<SceneObject*> points;
  for (SceneObject* point : trackPoints)
    if (point) points.push_back(point);
  if (points.empty()) return;
  const Vec2 middle = Helpers::CalculateGeometricMedian(points, false);
  object().SetPosition({middle - m_medianOffset, object().Position().z});
}
