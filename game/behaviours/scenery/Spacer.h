#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Numbers.h"

// Spreads the objects directly below its own along a line: pegs on a washing line, hooks on a board.
class Spacer : public Component {
 public:
  Vec3 startPoint, endPoint;            // of the line, in its object's own plane
  float insetStart = 0, insetEnd = 0;   // units that stay free at its ends
  bool distributeSpaceBetween = false;  // equal gaps between boxes of unequal width, along x
  SETTINGS(Component, startPoint, endPoint, insetStart, insetEnd, distributeSpaceBetween)
  OPERATIONS(Component, ApplySpacing)

  float lineDistance() const { return Length(endPoint - startPoint) - (insetStart + insetEnd); }
  float spacing() const;  // from one to the next; shadows are not counted
  void ApplySpacing();    // once more, after a change

 protected:
  void Started() override { ApplySpacing(); }

 private:
  void SpaceEvenly(Vec3 from, Vec3 to);
  void SpaceBetween(float from);
};
