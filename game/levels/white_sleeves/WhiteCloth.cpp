#include "game/levels/white_sleeves/WhiteCloth.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/white_sleeves/Powder.h"
#include "game/mechanics/cleaning/DirtyObject.h"

REGISTER_COMPONENT(WhiteCloth)

std::size_t WhiteCloth::Count() const { return coats.size() - object().Get<DirtyObject>()->DirtyIndex(); }

void WhiteCloth::Take(const Powder& powder) {
  coats[Count() - 1]->color = powder.ink;
  dust->pictures = {powder.puff};
}

void WhiteCloth::LateUpdate() {
  for (std::size_t i = 0; i < coats.size(); ++i) coats[i]->object().SetActive(i < Count());
}
