#pragma once
#include "engine/core/SceneObject.h"
#include "engine/render/LineRenderer.h"

// A line behind its object, along the way that it has come.
class Trail : public LineRenderer {
 public:
  Trail() { worldSpace = true; }
  float seconds = 0.5f;     // that its end lags behind
  Ref<SceneObject> within;  // takes its trail along when it moves, as a level does; none: the world
  SETTINGS(LineRenderer, seconds, within)

 protected:
  void Enabled() override { m_marks.clear(), points.clear(); }
  void LateUpdate() override;

 private:
  struct Mark {
    Vec3 at;  // within that
    float age = 0;
  };
  void MoveOn();

  std::vector<Mark> m_marks;  // the newest first
};
