#pragma once
#include "engine/maths/Vector.h"
#include "game/levels/white_sleeves/ColouredHand.h"

// Powder of one colour: a heap of it, or what is full of it.
class Powder : public Component {
 public:
  Color ink;
  Asset<Sprite> puff;
  ColouredHand::Pictures hand;  // that has been in there
  SETTINGS(Component, ink, puff, hand)
};
