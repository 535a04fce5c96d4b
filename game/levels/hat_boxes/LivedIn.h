#pragma once
#include "engine/core/Component.h"
#include "game/mechanics/grids/Grid.h"

// A block of a StackableGrid in which somebody has moved in: while something stands on its lid, its animator's switch
// is on. Once the hand is empty, a single block is thrown off, onto the lowest of the other columns; more are too
// heavy, and are only heaved up for a moment.
class LivedIn : public Component {
 public:
  std::string coveredKey = "Covered";
  float patience = 1;     // seconds before that
  float interval = 3.6f;  // seconds between the attempts
  SETTINGS(Component, coveredKey, patience, interval)

  bool IsCovered() const { return !BlocksAbove().empty(); }
  bool CanThrow() const { return BlocksAbove().size() == 1; }

 protected:
  void Update() override;

 private:
  Grid::Objects BlocksAbove() const;
  static void ThrowOff(GridObject& block);
  void Heave(const Grid::Objects& blocks);

  float m_bears = 0;  // seconds that it has borne them, at rest, since the last attempt
};
