#pragma once
#include "engine/core/Component.h"

class CupboardCompartment;

// Whoever leaps into the first compartment that is empty, as it turns up, and shuts the door behind it.
class MovesInWhereFree : public Component {
 public:
  std::vector<Ref<CupboardCompartment>> compartments;
  float seconds = 0.7f;  // in the air
  SETTINGS(Component, compartments, seconds)

 protected:
  void Enabled() override;
};
