/*
 * Shows the picture of the index that most blocks share.
 */
#include "game/levels/picture_blocks/GroundOfMost.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(GroundOfMost)

void GroundOfMost::Show() {
  // A block counts itself: indices 0, 1, 1 give 1, 2, 2, so the second block is chosen and
  // pictures[1] shown.
  const auto agree = [this](const auto& block) {
    const auto isOfItsMind = [&](const auto& other) { return other->CurrentIndex == block->CurrentIndex; };
    return std::ranges::count_if(blocks, isOfItsMind);
  };
  const auto most = std::ranges::max_element(blocks, {}, agree);  // the first of several
  object().Need<SpriteRenderer>().sprite = pictures[(*most)->CurrentIndex];
}
