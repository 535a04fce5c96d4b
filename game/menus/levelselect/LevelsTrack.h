#pragma once
#include "engine/core/Component.h"

// The row of level icons that the player moves along.
class LevelsTrack : public Component {
 public:
  bool pushingScroll = false;  // the hand holds it in motion at its edge
};
