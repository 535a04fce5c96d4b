#pragma once
#include "game/behaviours/motion/Beckons.h"

class Envies;
class SpriteRenderer;
class WantsItsShare;

// A thought of what a guest has none of, once all is shared out, or the hand rests for long. It comes up at each of
// them in turn.
class GuestWishes : public Beckons {
 public:
  std::vector<Ref<Envies>> guests;
  Ref<WantsItsShare> cat;  // asks first
  Ref<SpriteRenderer> wish;
  SETTINGS(Beckons, guests, cat, wish)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  bool IsAnythingMissed() const;

  std::size_t m_next = 0;
};
