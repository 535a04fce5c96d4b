#pragma once
#include "game/answers/Beckons.h"

class Collider;

// A pair of sleeping eyes that has been laid on a head of another width: it tries to be as wide, and can't. Its
// animator is told "Widens" or "Narrows".
class TriesOn : public Beckons {
 public:
  std::vector<Ref<Collider>> heads;  // from the narrowest to the widest
  Ref<Collider> own;                 // one of them
  SETTINGS(Beckons, heads, own)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  const Collider* Head() const;  // under it; or null
};
