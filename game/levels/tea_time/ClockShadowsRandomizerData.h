#pragma once
#include "engine/core/Component.h"

class Sprite;

// Among what a day chooses that has another time to be found.
class ClockShadowsRandomizerData : public Component {
 public:
  std::vector<Asset<Sprite>> BranchTextures;  // standing; at the top they hang upside down
  std::vector<Color> BackgroundColorExclusions;
  int MaxBranches = 100;  // in a row
  bool AllowTopBranches = true;
  float TopBranchesWorldYOffset = 2, BottomBranchesWorldYOffset = -1;
  float BranchPlacementExtents = 20;       // a row goes so far to either side
  Vec2 BranchPlacementStepRange{0.5f, 1};  // to the next one, in widths of a branch
  Vec2 LightXYRotationMin, LightXYRotationMax;
  Vec2Int StartTimeOffsetMinutesRange{100, 300};  // so far from the target it begins, before or after it
  Vec2Int TargetHoursRange{0, 11}, TargetMinutesRange{0, 59};
  SETTINGS(Component, BranchTextures, BackgroundColorExclusions, MaxBranches, AllowTopBranches, TopBranchesWorldYOffset,
           BottomBranchesWorldYOffset, BranchPlacementExtents, BranchPlacementStepRange, LightXYRotationMin,
           LightXYRotationMax, StartTimeOffsetMinutesRange, TargetHoursRange, TargetMinutesRange)
};
