/*
 * Carries the colour-blind setting over to the pictures on every frame, so a change in the options
 * shows at once. Sprites learn of it through the shared flag Sprite::isClear; registered renderers
 * have their tint exchanged by colorMappings, forwards or backwards.
 */
#include "game/behaviours/colours/ColorblindPaletteManager.h"

#include "engine/core/World.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(ColorblindPaletteManager)

ColorblindPaletteManager* ColorblindPaletteManager::Instance() { return World::TheOne<ColorblindPaletteManager>(); }

void ColorblindPaletteManager::RegisterObject(SpriteRenderer* spriteRenderer) {
  if (spriteRenderer && !Helpers::Contains(watchedRenderers, spriteRenderer))
    watchedRenderers.push_back(spriteRenderer);
}

void ColorblindPaletteManager::Update() {
  if (!SaveSystem::HasData()) return;
  Sprite::isClear = SaveSystem::data->playerPrefs.colourblindMode;
  DoColorMap(!Sprite::isClear);
}

// The flag is static and would outlast this component.
void ColorblindPaletteManager::Disabled() { Sprite::isClear = false; }

void ColorblindPaletteManager::DoColorMap(bool revert) {
  // Renderers that are gone have to be dropped before the loop reads their colours.
  std::erase(watchedRenderers, nullptr);
  for (const Ref<SpriteRenderer>& renderer : watchedRenderers)
    if (const ColorMapping* mapping = GetColorMap(renderer->color, revert))
      renderer->color = revert ? mapping->fromColor : mapping->toColor;
}

const ColorblindPaletteManager::ColorMapping* ColorblindPaletteManager::GetColorMap(Color color, bool revert) const {
  // Colours must match exactly, and the first mapping wins. An exchanged tint stays put on the
  // next frame, unless another mapping starts from it.
  for (const ColorMapping& mapping : colorMappings)
    if ((revert ? mapping.toColor : mapping.fromColor) == color) return &mapping;
  return nullptr;
}
