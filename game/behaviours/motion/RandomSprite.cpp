#include "game/behaviours/motion/RandomSprite.h"

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(RandomSprite)

void RandomSprite::Enabled() {
  const LevelInterface* level = LevelInterface::Active();
  if (level && level->IsRandomizable)
    GameEventManager::ListenToOwn<GameEvent_LevelRandomized>(this, &RandomSprite::LevelRandomized);
}

void RandomSprite::Started() {
  m_spriteRenderer = object().Get<SpriteRenderer>();
  RandomizeSprite();
}

void RandomSprite::RandomizeSprite() {
  if (!m_spriteRenderer) return;
  if (!sprites.empty()) m_spriteRenderer->sprite = Extensions::RandomElement(TheRandom, sprites);
  if (randomFlipX) m_spriteRenderer->flipX = TheRandom.Unit() > 0.5f;
  if (randomFlipY) m_spriteRenderer->flipY = TheRandom.Unit() > 0.5f;
}
