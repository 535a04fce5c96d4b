#pragma once
#include "engine/core/Component.h"

// Keeps what lies below its object in the middle of some points: of the box that holds them all.
class TrackGeometricMedian : public Component {
 public:
  std::vector<Ref<SceneObject>> trackPoints;
  SETTINGS(Component, trackPoints)

 protected:
  void Started() override;
  void Update() override;

 private:
  Vec2 m_medianOffset;  // of the middle of what lies below
};
