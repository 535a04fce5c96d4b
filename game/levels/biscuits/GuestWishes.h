#pragma once
#include "game/answers/Reason.h"

class Envies;
class SpriteRenderer;

// A thought of what a guest has none of. It comes up at each of them in turn.
class GuestWishes : public Reason {
 public:
  std::vector<Ref<Envies>> guests;
  Ref<SpriteRenderer> wish;
  SETTINGS(Reason, guests, wish)

  bool Holds() const override;
  void Show() override;

 private:
  std::size_t m_next = 0;
};
