#pragma once
#include "engine/core/Component.h"

// A patch of the blanket.
class RuzirEdozBadge : public Component {
 public:
  SETTINGS(Component)
};
