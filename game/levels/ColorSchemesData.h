#pragma once
#include "engine/core/Component.h"

// The palettes of rearranged levels: for each background, the colours that go with it.
class ColorSchemesData : public Component {
 public:
  struct LevelColorScheme {
    Color backgroundColor;
    std::vector<Color> colors;
    RECORD(backgroundColor, colors)
  };
  std::vector<LevelColorScheme> levelColorSchemes;
  SETTINGS(Component, levelColorSchemes)
};
