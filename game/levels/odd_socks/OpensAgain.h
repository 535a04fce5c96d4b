#pragma once
#include "game/answers/Reason.h"

class Drawer;

// Drawers that keep nothing wrong to themselves, such as what the hand has put there, and what doesn't belong there: an
// open one answers again and again by its child "Knob", and one that is shut on it opens again.
class OpensAgain : public Reason {
 public:
  std::vector<Ref<Drawer>> drawers;
  SETTINGS(Reason, drawers)

  bool Holds() const override { return FirstWrong(); }
  void Show() override;

 protected:
  void Enabled() override;

 private:
  static bool IsWrong(const Drawer& drawer);
  Drawer* FirstWrong() const;
  void HasMoved(Drawer& drawer);
};
