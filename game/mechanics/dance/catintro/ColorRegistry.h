#pragma once
#include "engine/core/Component.h"

// Colours that scripts give to what they draw, and which ones take their place while Colour Assist is on.
class ColorRegistry : public Component {
 public:
  struct ColorMapping {
    Color fromColor, toColor;
    RECORD(fromColor, toColor)
  };
  std::vector<ColorMapping> colorMappings;
  SETTINGS(Component, colorMappings)

  Color MapColor(Color color) const;  // itself when it has no other, or nobody needs one
};
