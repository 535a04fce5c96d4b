#pragma once
#include "engine/core/Component.h"

class CupboardCompartment;

// Whoever turns up in the first compartment that is empty.
class MovesInWhereFree : public Component {
 public:
  std::vector<Ref<CupboardCompartment>> compartments;
  SETTINGS(Component, compartments)

 protected:
  void Enabled() override;
};
