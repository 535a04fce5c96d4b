#pragma once
#include "engine/core/Component.h"

class GridObject;

// A block of a StackableGrid in which somebody has moved in: while something stands on its lid, its animator's switch
// is on. Once the hand is empty, a single block is thrown off, onto the lowest of the other columns; more are too
// heavy.
class LivedIn : public Component {
 public:
  std::string coveredKey = "Covered";
  float patience = 1;  // seconds before that
  SETTINGS(Component, coveredKey, patience)

 protected:
  void Update() override;

 private:
  static void ThrowOff(GridObject& block);

  float m_bears = 0;  // seconds that it has borne a single block, at rest
};
