#pragma once
#include "engine/core/Component.h"

// Lets whoever has solved a year of days choose any motif for any patch.
class BadgeSelectorWidget : public Component {
 public:
  SETTINGS(Component)
};
