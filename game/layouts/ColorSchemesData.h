#pragma once
#include "engine/core/Component.h"

// The palettes of rearranged levels: for each background, the colours that go with it.
class ColorSchemesData : public Component {
 public:
  struct ColorSet {  // for kinds that have colours of their own
    std::vector<Color> Colors;
    RECORD(Colors)
  };
  struct LevelColorScheme {
    Color backgroundColor;
    std::vector<Color> colors;
    RECORD(backgroundColor, colors)
  };
  std::vector<LevelColorScheme> levelColorSchemes;
  SETTINGS(Component, levelColorSchemes)

  std::vector<Color> BackgroundColors() const;                  // in order, one for each scheme
  const LevelColorScheme& GetColorScheme(Color bgColor) const;  // the first one, with a warning, when there is none
};
