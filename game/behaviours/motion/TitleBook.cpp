#include "game/behaviours/motion/TitleBook.h"

#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/objects/DragObject.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(TitleBook)

void TitleBook::Started() {
  const auto* puzzle = object().Get<Draggables>();
  if (puzzle && !puzzle->dragObjects->empty()) m_titleCard = puzzle->dragObjects[0].As<DragObject>();
}

void TitleBook::Update() {
  if (!m_titleCard) return;
  const float x = m_titleCard->object().LocalPosition().x;
  const std::size_t pages = std::min(bookSprites.size(), triggerCoordsX.size());
  while (m_spriteIndex < pages && x < triggerCoordsX[m_spriteIndex]) {
    m_titleCard->renderer->sprite = bookSprites[m_spriteIndex];
    SoundFX::Play(pageSound);
    if (++m_spriteIndex != bookSprites.size() || m_titleCard->targets->empty()) continue;
    m_titleCard->targets[0]->SetEnabled(true);
    object().Need<Draggables>().CheckObjectsTargets(nullptr, nullptr, true);  // it may lie there already
  }
}
