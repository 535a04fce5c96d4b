#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Left lying on the cloth, it is swept along with all the rest, but not off the table: it stays at the edge.
class SweptAside : public Component {
 public:
  Ref<LevelObject> arm;
  Ref<SceneObject> cloth;
  float edge = -7.35f;
  float before = 1.3f;  // units from the middle of the arm to what it pushes
  SETTINGS(Component, arm, cloth, edge, before)

 protected:
  void LateUpdate() override;

 private:
  bool m_isSwept = false;
};
