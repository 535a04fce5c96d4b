#pragma once
#include "game/mechanics/turning/HandFollower.h"

// The hand of the clock on the screen: it turns until it points at the player's own.
class DesktopComputerClockHand : public HandFollower {
 public:
  DesktopComputerClockHand() { pointsAtHand = true; }
  SETTINGS(HandFollower)
};
