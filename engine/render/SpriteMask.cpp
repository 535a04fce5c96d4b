#include "engine/render/SpriteMask.h"

#include <utility>

#include "engine/render/Sprite.h"

REGISTER_COMPONENT(SpriteMask)

bool SpriteMask::Cuts(const SortKey& key) const {
  if (!hasRange) return key.layer < SortingLayer::Interface;
  const std::pair place(key.layer, key.order);
  return place >= std::pair(backLayer, backOrder) && place <= std::pair(frontLayer, frontOrder);
}
