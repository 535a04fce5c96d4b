#pragma once
#include "engine/core/Component.h"

// The thing of one day's puzzle.
class RuzirEdozLevelIcon : public Component {
 public:
  SETTINGS(Component)
};
