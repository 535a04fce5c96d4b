#pragma once
#include "game/behaviours/motion/Beckons.h"

class LeansUntilMatched;
class SpriteRenderer;
class Teapot;

// A thought that comes up above a cup that stands askew, of its own saucer, and each time above another one.
class MissesSaucer : public Beckons {
 public:
  std::vector<Ref<LeansUntilMatched>> cups;
  Ref<Teapot> pot;  // as long as that pours, nobody thinks of saucers
  Ref<SpriteRenderer> wish;
  SETTINGS(Beckons, cups, pot, wish)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  std::vector<const LeansUntilMatched*> Leaning() const;

  std::size_t m_next = 0;
};
