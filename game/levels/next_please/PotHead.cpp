#include "game/levels/next_please/PotHead.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(PotHead)

static void Show(SpriteRenderer* renderer, const Asset<Sprite>& sprite, Color color) {
  if (!renderer) return;
  if (sprite) renderer->sprite = sprite;
  renderer->color = color;
  renderer->object().SetActive(true);
}

void PotHead::CreatePot(const TrimPlantRandomizerData& data, int pot, const Asset<Sprite>& pattern, Color color,
                        Color patternColor) {
  const TrimPlantRandomizerData::PotShadowPair& somebody = data.PotVariants.at(pot);
  const float bright = 1 - data.PotShadowDarkness;
  Show(PotRenderer, somebody.Pot, color);
  Show(PotShadowRenderer, somebody.Shadow, {color.r * bright, color.g * bright, color.b * bright, data.PotShadowAlpha});
  Show(PotPatternRenderer, pattern, patternColor);
  Show(Hat, somebody.Hat, {});
  if (auto* mask = PotRenderer->object().Get<SpriteMask>()) mask->sprite = somebody.Pot;
  if (!Face) return;
  for (std::size_t i = 0; i < somebody.Faces.size(); ++i)
    Face->Children().at(i)->Need<SpriteRenderer>().sprite = somebody.Faces[i];
}
