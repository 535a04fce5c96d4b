#include "game/levels/paper_knives/LeatherFish.h"

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LeatherFish)

void LeatherFish::Started() {
  m_fish = object().Get<DragObject>();
  if (m_fish && m_fish->renderer) m_bent = m_fish->renderer->sprite;
  if (inside) m_bentInside = inside->sprite;
  if (tail && tail->renderer) m_bentTail = tail->renderer->sprite;
}

void LeatherFish::LateUpdate() {
  if (!m_fish) return;
  const bool isStiff = clenched || m_fish->isBeingHeld;
  auto show = [](SpriteRenderer* part, bool straight, const Asset<Sprite>& as, const Asset<Sprite>& bent) {
    if (part) part->sprite = straight && as ? as : bent;
  };
  show(m_fish->renderer, isStiff, stiff, m_bent);
  show(inside, isStiff, stiffInside, m_bentInside);
  if (tail) show(tail->renderer, isStiff && tail->object().IsIn(object()), straightTail, m_bentTail);
}
