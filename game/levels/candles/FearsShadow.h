#pragma once
#include "engine/core/Component.h"

class SceneObject;

// It sees how large the other one is on the wall. Its animator hears it as "Fear": how many flames stand behind that
// one.
class FearsShadow : public Component {
 public:
  Ref<SceneObject> other;
  std::vector<Ref<SceneObject>> flames;
  SETTINGS(Component, other, flames)

 protected:
  void Update() override;
};
