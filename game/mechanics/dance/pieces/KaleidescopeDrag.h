#pragma once
#include "game/mechanics/dance/pieces/SpokePiece.h"

// A strip of a picture that is seen through a wedge, with its like all round: pulled at, one picture grows out of the
// other. It lies below its mask, whose collider says where it can be taken.
class KaleidescopeDrag : public SpokePiece {
 public:
  float minRadius = 0;  // units of the strip that stay in sight
  SETTINGS(SpokePiece, minRadius)

 protected:
  bool MayTake(Vec2 hand) const override;
  float Limited(float place) const override;
};
