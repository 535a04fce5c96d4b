#pragma once
#include "engine/core/Component.h"

// Ends the running level from a button or an animation's event: the way out of one that has no puzzle.
class ExitGameToTitle : public Component {
 public:
  SETTINGS(Component)
  OPERATIONS(Component, BackToTitle)

  void BackToTitle();
};
