#pragma once
#include "engine/core/Component.h"

// Turns its object's polygon collider into a chain of edges, which things can lie in. The last edge stays open.
class AutoEdgeCollider : public Component {
 protected:
  void Started() override;
};
