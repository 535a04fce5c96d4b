#pragma once
#include "game/behaviours/motion/Beckons.h"

class Sprite;
class SpriteRenderer;

// Whoever waits in the dark for all colours. As long as there aren't as many as can be mixed, a hand that rests lets
// them think of how another one is made; and once they have become white, of the light that this gives.
class MissesMixture : public Beckons {
 public:
  Ref<SpriteRenderer> wish;
  Asset<Sprite> light;
  SETTINGS(Beckons, wish, light)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (extends)
};
