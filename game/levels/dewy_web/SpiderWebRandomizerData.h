#pragma once
#include "engine/core/Component.h"
#include "game/levels/dewy_web/Web.h"

// From what a day chooses who sits in its web, and what that hangs in.
class SpiderWebRandomizerData : public Component {
 public:
  std::vector<Asset<Sprite>> FlyBodySprites;  // at least as many as flies that have a double
  Color GoldFlyColor;                         // in no palette
  Vec2Int FlyCountRange{4, 6};                // of those that sit there from the first
  Vec2 FlyMoveSpeedRange{2, 3};               // units a second
  std::vector<Color> BackgroundColorExclusions;
  std::vector<Web::Vehicle> Vehicles;
  SETTINGS(Component, FlyBodySprites, GoldFlyColor, FlyCountRange, FlyMoveSpeedRange, BackgroundColorExclusions,
           Vehicles)
};
