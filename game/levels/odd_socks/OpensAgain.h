#pragma once
#include "engine/core/Component.h"

class Drawer;

// Drawers that keep nothing wrong to themselves: one that is shut on what the hand has put there, and what doesn't
// belong there, opens again, and its knob answers.
class OpensAgain : public Component {
 public:
  std::vector<Ref<Drawer>> drawers;
  SETTINGS(Component, drawers)

 protected:
  void Enabled() override;

 private:
  void HasMoved(Drawer& drawer);
};
