#pragma once
#include "engine/core/Component.h"

class DragObject;
class LineRenderer;

// A curve through the level: a thread, a road, a line on paper. It knows which of its points an object is nearest to. A
// LineRenderer on its object draws it.
class Bezier : public Component {
 public:
  std::vector<Ref<SceneObject>> controlPoints;  // its start, two that bend it, its end; each taken below its own parent
  Ref<DragObject> objectToReference;            // whose nearest point is kept; may be empty
  SETTINGS(Component, controlPoints, objectToReference)

  std::vector<Vec2> pathPoints;  // as it was when it started
  Vec2 closestPoint;

  std::vector<Vec2> GetBezierPoints() const;  // 21 from end to end; none without its control points
  // A smooth line that touches all points but the first and the last, at 0 to 1 of its length.
  static Vec2 GetPointOnSpline(float t, const std::vector<Vec2>& points);

 protected:
  void Started() override;

 private:
  void Draw(LineRenderer& line) const;
  void GetClosestPoint(DragObject& moving);
};
