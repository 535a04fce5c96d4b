#include "game/behaviours/looks/SyncMaskSprite.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(SyncMaskSprite)

void SyncMaskSprite::Update() {
  auto* shape = object().Get<SpriteRenderer>();
  auto* mask = object().Get<SpriteMask>();
  if (!shape || !mask || !shape->sprite || shape->sprite == mask->sprite) return;
  shape->SetEnabled(false);
  mask->sprite = shape->sprite;
}
