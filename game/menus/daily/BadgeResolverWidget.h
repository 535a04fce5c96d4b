#pragma once
#include "engine/core/Component.h"

// Asks, patch by patch, which of two motifs it shall have.
class BadgeResolverWidget : public Component {
 public:
  SETTINGS(Component)
};
