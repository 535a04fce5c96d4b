#pragma once
#include "engine/core/Component.h"

// Something to be packed into a FoodBox. Its animator hears "Squeezed" when something firmer lies on it.
class Food : public Component {
 public:
  int firmness = 0;
  SETTINGS(Component, firmness)
};
