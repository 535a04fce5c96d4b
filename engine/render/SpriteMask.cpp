#include "engine/render/SpriteMask.h"

#include <utility>

#include "engine/render/Sprite.h"

REGISTER_COMPONENT(SpriteMask)

bool SpriteMask::Cuts(const SortKey& key) const {
  std::pair place(key.layer, key.order);
  return !hasRange || (place >= std::pair(backLayer, backOrder) && place <= std::pair(frontLayer, frontOrder));
}
