#pragma once
#include "engine/core/Component.h"

// On a level's root: what can't go into containers passes through their surfaces.
class NonContainablesIgnoreContainerSurfaces : public Component {
 protected:
  void Created() override;
};
