#pragma once
#include "engine/core/Component.h"

class Collider;
class ScrollFieldGroupsController;

// Bubbles at the rim of a lens, where the nearest part of what is sought floats, as long as none of it is in view.
class RisesAtRim : public Component {
 public:
  Ref<Collider> lens;
  Ref<ScrollFieldGroupsController> slides;
  SETTINGS(Component, lens, slides)

 protected:
  void Started() override;
  void LateUpdate() override;
};
