#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

// What is to be found on a clock, and the shadows among which it is seen.
struct HourToFind {
  struct BranchShadowDetails {
    std::string name;
    float xPos = 0;  // in its band
    float yPos = 0;
    float zRotation = 0;  // degrees
    bool xFlip = false;
    bool placeAtTop = false;
    Asset<Sprite> texture;
    RECORD(name, xPos, yPos, zRotation, xFlip, placeAtTop, texture)
  };
  struct LevelShadowsDetails {
    bool snapToScreenEdges = false;     // of the bands; off: they lie where the clock is
    Vec2 lightXYRotation;               // how far the light swings up and down, and to the sides, in degrees
    float branchPlacementExtents = 10;  // they wander so far to either side, then come in again at the other
    float topBranchesWorldYOffset = 0;  // from the edge
    std::vector<BranchShadowDetails> topShadows;
    float bottomBranchesWorldYOffset = 0;
    std::vector<BranchShadowDetails> bottomShadows;
    RECORD(snapToScreenEdges, lightXYRotation, branchPlacementExtents, topBranchesWorldYOffset, topShadows,
           bottomBranchesWorldYOffset, bottomShadows)
  };

  std::string StartTime = "06:45", TargetTime = "02:50";
  bool PlaceTargetInTopBranches = false;  // the shadow of the clock hangs upside down
  LevelShadowsDetails shadows;
  RECORD(StartTime, TargetTime, PlaceTargetInTopBranches, shadows)

  std::vector<Color> colors;  // of a day: the wall, then what hangs there; none in the house
};
