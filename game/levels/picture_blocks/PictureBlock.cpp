/*
 * Turns a block and those above it to their next pictures, and lets blocks in the minority slide
 * out of the tower. A change of one block first advances the indices of those on top, then starts
 * each one's turn and passes the change on to IndexedSprite. Each block listens to state changes
 * of any object, works out anew whether it is the odd one, and moves only when that answer differs
 * from the last.
 */
#include "game/levels/picture_blocks/PictureBlock.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Numbers.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(PictureBlock)

void PictureBlock::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectStateChange>(this, &PictureBlock::AnyChanged);
}

void PictureBlock::Started() {
  IndexedSprite::Started();
  m_restX = object().LocalPosition().x;
  constexpr float margin = 0.17f;  // of its pictures, at either side; the edges overlap a little
  m_width = SpriteRenderer->sprite->Units().x - 2 * margin;
}

// All have turned before anybody hears of it, or a tower might count that nobody has seen.
void PictureBlock::OnObjectStateChanged() {
  // Starts above this one, whose own index has changed already. With 4 sides, 3 goes on to 0.
  for (PictureBlock* block = onTop; block; block = block->onTop)
    block->CurrentIndex = (block->CurrentIndex + 1) % block->NumIndexes();
  for (PictureBlock* block = this; block; block = block->onTop) block->ShowNextSide();
}

void PictureBlock::ShowNextSide() {
  constexpr float seconds = 0.32f;
  // The side that goes must be copied before IndexedSprite hears of the change below.
  turningAway->sprite = SpriteRenderer->sprite;
  TheTweens.Cancel(m_turn);
  m_turn = TheTweens.Value(0, 1, seconds,
                           {.ease = Ease::OutQuad, .onStep = {this, [this](float turned, float) { Turn(turned); }}});
  Turn(0);
  // The base is called by name: the override would advance the blocks on top once more.
  IndexedSprite::OnObjectStateChanged();
}

// Both sides are seen at a slant meanwhile, and the corner between them comes towards us.
void PictureBlock::Turn(float progress) {
  constexpr float nearer = 0.07f, shade = 0.35f;
  const float angle = progress * kPi / 2;
  // The share of the width that the new side has, from 0 to 1. Halfway sine equals cosine, so each
  // side has half, at 1.07 of its size and 0.825 of its light.
  const float coming = std::sin(angle) / (std::sin(angle) + std::cos(angle));
  const float size = 1 + nearer * std::sin(2 * angle);
  auto show = [&](::SpriteRenderer& side, float share, float place) {
    side.object().SetActive(share > 0.001f);
    side.object().SetLocalScale({share * size, size, 1});
    side.object().SetLocalPosition({place * m_width * size / 2, 0, 0});
    const float light = 1 - shade * (1 - share);
    side.color = {light, light, light};
  };
  // The two places keep the sides touching: their common edge lies at (0.5 - coming) of the width
  // and runs from right to left.
  show(*SpriteRenderer, coming, 1 - coming);
  show(*turningAway, 1 - coming, -coming);
}

bool PictureBlock::IsOddOneOut() const {
  const IndexedAttribute* stranger = nullptr;  // of another mind
  for (const IndexedAttribute* other : others) {
    if (other->CurrentIndex == CurrentIndex) continue;
    // Two others that differ from this one and from each other make three minds, and then nobody
    // stands out.
    if (stranger && other->CurrentIndex != stranger->CurrentIndex) return false;
    stranger = other;
  }
  if (!stranger) return false;
  const auto agree =
      std::ranges::count_if(others, [this](const auto& other) { return other->CurrentIndex == CurrentIndex; });
  const PictureBlock* highest = this;
  while (highest->onTop) highest = highest->onTop;
  const auto differ = std::ssize(others) - agree;
  // This block's own party is agree + 1. In 0, 0, 1, 1 it is 2 against 2, so those that share the
  // highest block's 1 stand out; in 0, 1, 1, 1 it is the lowest, 1 against 3.
  return agree + 1 < differ || (agree + 1 == differ && CurrentIndex == highest->CurrentIndex);
}

void PictureBlock::AnyChanged(GameEventData& data) {
  constexpr float seconds = 0.3f, outwards = 0.3f, degrees = -2.5f;
  const bool stoodOut = std::exchange(m_standsOut, IsOddOneOut());
  if (m_standsOut != stoodOut) {
    TheTweens.Cancel(m_slide), TheTweens.Cancel(m_lean);
    // Measured from the place at the start, so a slide that is cut short adds no drift.
    m_slide = TheTweens.MoveLocalX(object(), m_restX + (m_standsOut ? outwards : 0), seconds, {.ease = Ease::OutBack});
    m_lean = TheTweens.TurnLocalTo(object(), m_standsOut ? degrees : 0, seconds, {.ease = Ease::OutBack});
    if (m_standsOut) onStandsOut();
  }
  if (IsAttachedToObject(data.LevelObject)) onTurned();
}
