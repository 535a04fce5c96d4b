#include "game/levels/paper_knives/LeatherFish.h"

#include "engine/core/Clock.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LeatherFish)

void LeatherFish::Started() {
  m_fish = object().Get<DragObject>();
  m_bent = m_fish->renderer->sprite;
  m_bentInside = inside->sprite;
}

void LeatherFish::LateUpdate() {
  const bool isTouched = tickled || m_fish->isBeingHeld || tail->object().IsIn(object());
  m_shrinks = isTouched ? shrinks : m_shrinks - TheClock.frame;
  const bool isInPeace = m_shrinks <= 0;
  m_fish->renderer->sprite = isInPeace && rests ? rests : m_bent;
  inside->sprite = isInPeace && restsInside ? restsInside : m_bentInside;
}
