#pragma once
#include "engine/core/Component.h"

class LineRenderer;

// The arm of somebody at a table, who helps themselves to what lies elsewhere on it. The line beside this is the arm.
class LongArm : public Component {
 public:
  Ref<SceneObject> paw;    // lies below this, and only shows meanwhile
  float shoulder = 1.42f;  // units from the middle to either side: it is the one nearer to the thing
  SETTINGS(Component, paw, shoulder)

  static constexpr float kReaches = 0.35f, kBrings = 0.5f;  // seconds
  void Fetch(SceneObject& thing, Vec3 to);

 protected:
  void LateUpdate() override;

 private:
  Vec3 m_from;
};
