#pragma once
#include "game/answers/Reason.h"

class Envies;
class SpriteRenderer;
class WantsItsShare;

// A thought of what a guest has none of, once all is shared out, or the hand rests for long. It comes up at each of
// them in turn.
class GuestWishes : public Reason {
 public:
  std::vector<Ref<Envies>> guests;
  Ref<WantsItsShare> cat;  // asks first
  Ref<SpriteRenderer> wish;
  SETTINGS(Reason, guests, cat, wish)

  bool Holds() const override;
  void Show() override;

 private:
  bool IsAnythingMissed() const;

  std::size_t m_next = 0;
};
