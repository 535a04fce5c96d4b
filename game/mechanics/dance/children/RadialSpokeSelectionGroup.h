#pragma once
#include "game/objects/SelectionGroup.h"

// Quick selection steps along a spoke: from the thing nearest to the hand to those beside it in the other rings.
class RadialSpokeSelectionGroup : public SelectionGroup {
 public:
  SETTINGS(SelectionGroup)

  void SortSelectionObjects() override;
};
