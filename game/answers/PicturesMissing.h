#pragma once
#include "engine/render/Sprite.h"
#include "game/answers/Reason.h"

class LevelObject;

// The wish in a thought, which is for what is left: it has the picture of the first things here that aren't all where
// they belong. Once none is missing, whoever thinks it is silent.
class PicturesMissing : public Reason {
 public:
  struct Picture {
    std::vector<Ref<LevelObject>> of;
    Asset<Sprite> sprite;
    RECORD(of, sprite)
  };
  std::vector<Picture> pictures;
  SETTINGS(Reason, pictures)

  bool Holds() const override;
  void Show() override;
};
