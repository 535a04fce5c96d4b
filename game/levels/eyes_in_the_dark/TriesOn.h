#pragma once
#include "game/answers/Beckons.h"

class Collider;
class DragObject;
struct GameEventData;

// A pair of sleeping eyes that has been laid on a head of another width: it tries to be as wide, and can't. Its
// animator is told "Widens" or "Narrows". What has woken over its own head falls asleep again away from there.
class TriesOn : public Beckons {
 public:
  std::vector<Ref<Collider>> heads;  // from the narrowest to the widest
  Ref<Collider> own;                 // one of them
  SETTINGS(Beckons, heads, own)

 protected:
  void Enabled() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  void LeftHead(DragObject&, GameEventData& data);
  const Collider* Head() const;  // under it; or null
};
