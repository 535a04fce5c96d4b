#pragma once
#include "engine/core/Component.h"

class RadialObject;

// How a ring leaves once its dance is solved. Strategies name each other, and so make up a whole exit: wait, then
// twist, then fly away. Each stands on an object of its own.
class ExitStrategy : public Component {
 public:
  SETTINGS(Component)

  virtual void RunExit(RadialObject& ring) = 0;
};
