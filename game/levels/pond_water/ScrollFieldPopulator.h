#pragma once
#include "game/behaviours/scenery/AreaPopulator.h"

// Strews pictures over the scroll field on its own object.
class ScrollFieldPopulator : public AreaPopulator {
 public:
  SETTINGS(AreaPopulator)

  Vec2 FieldDimensions() const override;

 protected:
  bool IsDecoration() const override { return true; }
};
