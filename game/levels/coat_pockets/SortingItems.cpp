#include "game/levels/coat_pockets/SortingItems.h"

#include "game/levels/coat_pockets/SortingItem_DragObject.h"

void SortingItems::Item::Flip(Random& random, const SortingItem_DragObject& design) {
  flipX = design.randomFlipX && random.Int(0, 2) == 1;
  flipY = design.randomFlipY && random.Int(0, 2) == 1;
}
