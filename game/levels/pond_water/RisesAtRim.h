#pragma once
#include "engine/core/Component.h"

class Collider;
class ScrollFieldGroup;

// Bubbles at the rim of a lens, where the nearest part of what is sought floats, as long as none of it is in view.
class RisesAtRim : public Component {
 public:
  Ref<Collider> lens;
  std::vector<Ref<ScrollFieldGroup>> groups;
  SETTINGS(Component, lens, groups)

 protected:
  void Started() override;
  void LateUpdate() override;
};
