#pragma once
#include "engine/core/Component.h"

class Collider;
class LevelObject;

// Moves a level object's selection point to where the object is nearest to the cursor, so that quick selection takes a
// long thing by its near end.
class DynamicSelectionPoint : public Component {
 public:
  Ref<SceneObject> customTrackingPoint;  // followed instead of the cursor
  bool useDynamicSelection = true;       // off: it rests
  bool useOffset = false;
  bool useTrackingOnly = false;  // it also follows while the object can't be selected
  float boundsOffset = 0;        // tenths of a unit away from the middle of the scene
  float moveSpeed = 30;          // units a second
  SETTINGS(Component, customTrackingPoint, useDynamicSelection, useOffset, useTrackingOnly, boundsOffset, moveSpeed)

 protected:
  void Started() override;
  void Update() override;

 private:
  bool MayMove(Vec2 trackedPoint) const;

  Ref<LevelObject> m_levelObject;
  Ref<Collider> m_boundingCollider;
};
