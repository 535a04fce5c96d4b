#pragma once
#include "game/behaviours/motion/Beckons.h"

class SpriteRenderer;
class WantsRoom;

// Why tins stand askew: a thought of three that would go together. It also comes to whoever doesn't go on
// once the door is free.
class TinsThought : public Beckons {
 public:
  std::vector<Ref<SpriteRenderer>> wish;  // from the bottom up
  Ref<WantsRoom> door;
  SETTINGS(Beckons, wish, door)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (extends)
};
