#pragma once
#include "engine/render/SpriteMask.h"

// Cuts pictures of the interface to the shape of its own picture, which fills its rectangle. As for things in the
// world, it cuts what asks for it by its maskInteraction, within the nearest sorting group.
class ImageMask : public SpriteMask {
 public:
  SETTINGS(SpriteMask)

  void Show(DrawOrder& list, const Surroundings& around) const override;
};
