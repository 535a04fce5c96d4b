#include "game/levels/white_sleeves/WhiteCloth.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/white_sleeves/Powder.h"

REGISTER_COMPONENT(WhiteCloth)

void WhiteCloth::Take(const Powder& powder) {
  m_hasColour = true;
  m_ink = powder.ink;
  for (const Ref<SpriteRenderer>& coat : coats) {
    coat->color = m_ink;
    coat->object().SetActive(true);
  }
  dust->pictures = {powder.puff};
}
