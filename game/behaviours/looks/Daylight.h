#pragma once
#include "engine/render/SpriteRenderer.h"

// Light that falls through a window, on whatever is behind it. The sprite is its shape; the material's _Light is its
// colour, which multiplies what lies there.
class Daylight : public SpriteRenderer {
 public:
  Daylight() {  // on the room, with its furniture and the cat, and below whatever the hand takes
    sortingLayer = SortingLayer::Background;
    sortingOrder = 899;
  }
  SETTINGS(SpriteRenderer)

  void Draw(Painter& painter, const Surroundings& around) const override;

 private:
  struct Piece {
    Rect pixels;  // of the picture
    bool isFull;  // nothing but light, which takes no picture to draw, and far less time
  };
  void CutPieces() const;

  mutable Asset<Sprite> m_cut;
  mutable std::vector<Piece> m_pieces;
};
