#include "game/levels/white_sleeves/WhiteCloth.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/white_sleeves/Powder.h"
#include "game/mechanics/cleaning/DirtyObject.h"

REGISTER_COMPONENT(WhiteCloth)

void WhiteCloth::Take(const Powder& powder) {
  if (m_taken == 0)
    for (SpriteRenderer* coat : coats) coat->color = powder.ink;
  coats[m_taken++ % coats.size()]->color = powder.ink;
  dust->pictures = {powder.puff};
}

void WhiteCloth::LateUpdate() {
  const bool isColoured = object().Get<DirtyObject>()->DirtyIndex() == 0;
  for (SpriteRenderer* coat : coats) coat->object().SetActive(isColoured);
}
