#pragma once
#include "game/objects/DragObject.h"

// One of many small things that are sorted by their kind, or by their colour.
class SortingItem_DragObject : public DragObject {
 public:
  bool randomFlipX = false, randomFlipY = false;  // it may lie either way round
  int ItemIndex = 0;                              // its kind
  int ColorIndex = 0;
  SETTINGS(DragObject, randomFlipX, randomFlipY, ItemIndex, ColorIndex)

  int lastTaken = 0;  // by the hand, counted over all of them
};
