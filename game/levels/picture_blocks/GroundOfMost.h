#pragma once
#include "engine/render/Sprite.h"
#include "game/answers/Reason.h"

class IndexedAttribute;

// The wish in a thought about a tower of several minds: it has the picture of the one that most blocks share, or else
// that of the lower ones.
class GroundOfMost : public Reason {
 public:
  std::vector<Ref<IndexedAttribute>> blocks;  // from the lowest to the highest
  std::vector<Asset<Sprite>> pictures;        // of each mind
  SETTINGS(Reason, blocks, pictures)

  void Show() override;
};
