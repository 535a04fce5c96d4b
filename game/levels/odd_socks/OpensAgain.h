#pragma once
#include "game/behaviours/motion/Beckons.h"

class Drawer;

// Drawers that keep nothing wrong to themselves, such as what the hand has put there, and what doesn't belong there: an
// open one answers again and again by its child "Knob", and one that is shut on it opens again.
class OpensAgain : public Beckons {
 public:
  std::vector<Ref<Drawer>> drawers;
  SETTINGS(Beckons, drawers)

 protected:
  void Enabled() override;
  bool IsDue() const override { return FirstWrong() && Beckons::IsDue(); }
  void Beckon() override;  // (replaces)

 private:
  static bool IsWrong(const Drawer& drawer);
  Drawer* FirstWrong() const;
  void HasMoved(Drawer& drawer);
};
