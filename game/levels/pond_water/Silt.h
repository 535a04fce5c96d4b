#pragma once
#include "engine/core/Component.h"

class ScrollFieldGroup;

// Mud in the water, which is seen the better the less the lens magnifies. What lies behind stays hidden until it is
// sought: then the mud settles.
class Silt : public Component {
 public:
  Ref<ScrollFieldGroup> hides;
  Vec2 zooms{0.95f, 0.6f};  // where it begins, and where nothing is seen through it
  SETTINGS(Component, hides, zooms)

 protected:
  void LateUpdate() override;

 private:
  bool m_hasSettled = false;
};
