#pragma once
#include "engine/render/Sprite.h"
#include "game/answers/Reason.h"

class SpriteRenderer;
class WantsRoom;

// Why tins stand askew: a thought of one of those that would go together. It also comes once the door is free. Where
// all are in order, but some before the door, it is of the supper that nobody gets to.
class TinsThought : public Reason {
 public:
  Ref<SpriteRenderer> wish;
  Ref<WantsRoom> door;
  Asset<Sprite> supper;
  SETTINGS(Reason, wish, door, supper)

  bool Holds() const override;
  void Show() override;
};
