#pragma once
#include "engine/core/Component.h"

// Draws its sprite as high as whatever it touched last.
class MatchCollisionSort : public Component {
 protected:
  void ContactBegin(const Contact& contact) override;
};
