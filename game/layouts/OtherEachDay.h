#pragma once
#include "engine/core/Component.h"

class Sprite;

// What surrounds a day's puzzle and is no part of it: the SpriteRenderer beside this shows another picture each day.
// Those with as many pictures change together. In the house's own levels it stays as it is.
class OtherEachDay : public Component {
 public:
  std::vector<Asset<Sprite>> sprites;
  SETTINGS(Component, sprites)

 protected:
  void Started() override;
};
