#pragma once
#include "game/behaviours/motion/Beckons.h"

class CrumbStreet;
class SpriteRenderer;

// A thought that comes up at a window of the street, where somebody waits for what they need, and each time at another
// one.
class StreetWishes : public Beckons {
 public:
  Ref<CrumbStreet> street;
  Ref<SpriteRenderer> wish;
  SETTINGS(Beckons, street, wish)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  std::size_t m_next = 0;
};
