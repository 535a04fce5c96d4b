#pragma once
#include "game/levels/crumb_street/BreadTag.h"

// Holds a row of BreadTags, and makes them. It lies in the middle of the view, from where the row is measured.
class BreadTags : public Component {
 public:
  SETTINGS(Component)

  // In place of those that it had. They stand in their right order, side by side, each cut to fit its neighbours.
  std::vector<BreadTag*> Init(const BreadTagsRandomizerData& rngData,
                              const std::vector<BreadTag::SetupDetails>& breadTagsDetails);
  static void PositionTagsStacked(const std::vector<BreadTag*>& breadTags, float rowPositionScreenNormal);
};
