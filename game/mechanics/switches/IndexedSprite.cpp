#include "game/mechanics/switches/IndexedSprite.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(IndexedSprite)

void IndexedSprite::Started() {
  if (!SpriteRenderer) SpriteRenderer = object().Get<::SpriteRenderer>();
  if (!SpriteRenderer) return;
  IndexedAttribute::Started();
  UpdateSprite();
}

void IndexedSprite::OnObjectStateChanged() {
  if (!m_initialized) return;
  UpdateSprite();
  IndexedAttribute::OnObjectStateChanged();
}

void IndexedSprite::UpdateSprite() {
  if (!SpriteRenderer) return LogError("The required SpriteRenderer has not been assigned for " + object().name);
  if (static_cast<std::size_t>(CurrentIndex) < Sprites.size()) SpriteRenderer->sprite = Sprites[CurrentIndex];
}
