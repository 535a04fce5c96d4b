#pragma once
#include "game/behaviours/motion/Beckons.h"

class SpriteRenderer;

// Why tins stand askew: a thought of three that would go together.
class TinsThought : public Beckons {
 public:
  std::vector<Ref<SpriteRenderer>> wish;  // from the bottom up
  SETTINGS(Beckons, wish)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (extends)
};
