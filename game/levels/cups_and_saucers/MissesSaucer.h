#pragma once
#include "game/answers/Reason.h"

class LeansUntilMatched;
class SpriteRenderer;
class Teapot;

// A thought that comes up above a cup that stands askew, of its own saucer, and each time above another one.
class MissesSaucer : public Reason {
 public:
  std::vector<Ref<LeansUntilMatched>> cups;
  Ref<Teapot> pot;  // as long as that pours, nobody thinks of saucers
  Ref<SpriteRenderer> wish;
  SETTINGS(Reason, cups, pot, wish)

  bool Holds() const override;
  void Show() override;

 private:
  std::vector<const LeansUntilMatched*> Leaning() const;

  std::size_t m_next = 0;
};
