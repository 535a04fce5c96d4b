#pragma once
#include "engine/ui/Selectable.h"

class Button : public Selectable {
 public:
  BoundEvent<> clicked;

  SETTINGS(Selectable, clicked)

  void PointerClicked() override {
    if (IsInteractable()) clicked();
  }
};
