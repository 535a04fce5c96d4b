#include "game/layouts/ColorSchemesData.h"

#include <algorithm>

#include "engine/core/Log.h"

REGISTER_COMPONENT(ColorSchemesData)

std::vector<Color> ColorSchemesData::BackgroundColors() const {
  std::vector<Color> backgrounds;
  for (const LevelColorScheme& scheme : levelColorSchemes) backgrounds.push_back(scheme.backgroundColor);
  return backgrounds;
}

const ColorSchemesData::LevelColorScheme& ColorSchemesData::GetColorScheme(Color bgColor) const {
  const auto found = std::ranges::find(levelColorSchemes, bgColor, &LevelColorScheme::backgroundColor);
  if (found != levelColorSchemes.end()) return *found;
  char color[200];
  std::snprintf(color, sizeof color, "RGBA(%.3f, %.3f, %.3f, %.3f)", bgColor.r, bgColor.g, bgColor.b, bgColor.a);
  LogWarning(std::string("No Color scheme found for bg color: ") + color + ", defaulting to first scheme");
  return levelColorSchemes.at(0);
}
