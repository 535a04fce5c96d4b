#pragma once
#include "engine/render/Sprite.h"
#include "game/behaviours/looks/Wish.h"

class ScrollField;

// The wish in a thought about colours that slide under a glass: it has the picture of the one that is nearest to its
// lines, of those that aren't there yet.
class ColourWanted : public Wish {
 public:
  struct Picture {
    Ref<ScrollField> colour;
    Asset<Sprite> sprite;
    RECORD(colour, sprite)
  };
  std::vector<Picture> pictures;
  SETTINGS(Wish, pictures)

 protected:
  void Choose() override;
};
