#pragma once
#include "engine/render/SpriteRenderer.h"

// A picture that bends sideways, such as a branch in the wind.
class BentSprite : public SpriteRenderer {
 public:
  SETTINGS(SpriteRenderer)

  // How far it has moved at equal steps from its lower edge to its upper one, in parts of its width. None: it is
  // straight.
  std::vector<float> bend;

  void Draw(Painter& painter, const Surroundings& around) const override;
  Rect AreaAt(const Affine& place) const override;

 private:
  float BendAt(float height) const;  // from 0 to 1
};
