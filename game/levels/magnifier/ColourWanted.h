#pragma once
#include "engine/render/Sprite.h"
#include "game/answers/Reason.h"

class ScrollField;

// The wish in a thought about colours that slide under a glass: it has the picture of the one that is nearest to its
// lines, of those that aren't there yet.
class ColourWanted : public Reason {
 public:
  struct Picture {
    Ref<ScrollField> colour;
    Asset<Sprite> sprite;
    RECORD(colour, sprite)
  };
  std::vector<Picture> pictures;
  SETTINGS(Reason, pictures)

  void Show() override;
};
