#pragma once
#include "engine/core/Component.h"
#include "game/mechanics/grids/Grid.h"

class TiedTogether;

// A block of a StackableGrid in which somebody has moved in: while something stands on its lid, its animator's switch
// is on. Once the hand is empty, a single block is thrown off, onto the lowest of the other columns. More are too
// heavy, and are only heaved up for a moment; so is the last one, which would undo a finished column, or finish
// another.
class LivedIn : public Component {
 public:
  std::string coveredKey = "Covered";
  float patience = 1;         // seconds before that
  float interval = 3.6f;      // seconds between the attempts
  Ref<TiedTogether> ribbons;  // what a finished column is
  SETTINGS(Component, coveredKey, patience, interval, ribbons)

  bool IsCovered() const { return !BlocksAbove().empty(); }
  bool CanThrow() const { return WhereToThrow() >= 0; }

 protected:
  void Update() override;

 private:
  Grid::Objects BlocksAbove() const;
  int WhereToThrow() const;  // the column, or -1
  static void ThrowOff(GridObject& block, int column);
  void Heave(const Grid::Objects& blocks);

  float m_bears = 0;  // seconds that it has borne them, at rest, since the last attempt
};
