#include "game/mechanics/dance/catintro/ColorRegistry.h"

#include "game/flow/SaveSystem.h"

REGISTER_COMPONENT(ColorRegistry)

Color ColorRegistry::MapColor(Color color) const {
  if (!SaveSystem::HasData() || !SaveSystem::data->playerPrefs.colourblindMode) return color;
  for (const ColorMapping& mapping : colorMappings)
    if (mapping.fromColor == color) return mapping.toColor;
  return color;
}
