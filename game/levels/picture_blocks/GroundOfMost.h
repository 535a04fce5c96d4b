#pragma once
#include "engine/render/Sprite.h"
#include "game/behaviours/looks/Wish.h"

class IndexedAttribute;

// The wish in a thought about a tower of several minds: it has the picture of the one that most blocks share, or else
// that of the lower ones.
class GroundOfMost : public Wish {
 public:
  std::vector<Ref<IndexedAttribute>> blocks;  // from the lowest to the highest
  std::vector<Asset<Sprite>> pictures;        // of each mind
  SETTINGS(Wish, blocks, pictures)

 protected:
  void Choose() override;
};
