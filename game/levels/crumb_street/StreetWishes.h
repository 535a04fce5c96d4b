#pragma once
#include "game/answers/Reason.h"

class CrumbStreet;
class SpriteRenderer;

// A thought that comes up at a window of the street, where somebody waits for what they need, and each time at another
// one.
class StreetWishes : public Reason {
 public:
  Ref<CrumbStreet> street;
  Ref<SpriteRenderer> wish;
  SETTINGS(Reason, street, wish)

  bool Holds() const override;
  void Show() override;

 private:
  std::size_t m_next = 0;
};
