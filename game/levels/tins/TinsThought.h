#pragma once
#include "game/behaviours/motion/Beckons.h"

class SpriteRenderer;

// Why tins stand askew: a thought of three that would go together. It also comes to whoever doesn't go on.
class TinsThought : public Beckons {
 public:
  std::vector<Ref<SpriteRenderer>> wish;  // from the bottom up
  SETTINGS(Beckons, wish)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (extends)
};
