#pragma once
#include "engine/core/Component.h"

class LevelObject;
class PolygonCollider;

// Fits a polygon collider anew when its object shows another sprite.
class ResetPolygonCollider : public Component {
 public:
  Ref<SceneObject> colliderObject;  // its own when left empty
  bool optimizeOnReset = false;     // with fewer corners
  float optimizeTolerance = 0.2f;   // units by which the outline may then be off
  bool removeHoles = false;
  SETTINGS(Component, colliderObject, optimizeOnReset, optimizeTolerance, removeHoles)
  OPERATIONS(Component, ResetPolyCollider)

  void ResetPolyCollider();

 protected:
  void Started() override;

 private:
  Routine DestroyAndRecreatePoly();

  Ref<PolygonCollider> m_polyCollider;
  Ref<LevelObject> m_levelObject;
};
