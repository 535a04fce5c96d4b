#pragma once
#include "game/mechanics/cleaning/ClearableObstruction.h"

// The cloth: in the hand it wipes away the marks that it covers.
class ClearingObject : public ClearableObstruction {
 public:
  SETTINGS(ClearableObstruction)
};
