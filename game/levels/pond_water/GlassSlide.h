#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class ScrollField;

// The glass on which a drop lies. What moves far under the lens has moved a little in truth, as the glass does.
class GlassSlide : public Component {
 public:
  Ref<ScrollField> shown;  // what is seen in the drop, and never stays behind
  float part = 0.25f;      // of its way
  SETTINGS(Component, shown, part)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  Vec3 m_home;
};
