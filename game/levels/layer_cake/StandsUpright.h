#pragma once
#include "engine/core/Component.h"

class StackablesY;

// A pile that leans ends in order: an animation calls Settle, and all that is in it slides above the lowest.
class StandsUpright : public Component {
 public:
  Ref<StackablesY> pile;
  SETTINGS(Component, pile)
  OPERATIONS(Component, Settle)

  void Settle();
};
