#pragma once
#include "game/objects/DragObjectBase.h"

class Answers;

// Somebody who reaches into a bowl from their seat, and eats only what lies before them. Let go, they draw back.
// Whoever sits at the same table, beside them in the level, answers when they reach for their share.
class Guest : public DragObjectBase {
 public:
  Ref<Collider> share;               // that they can reach
  std::vector<Ref<Answers>> fences;  // round that, which give when they are pushed against
  float pointsTo = 0;                // degrees, in which their picture reaches out
  SETTINGS(DragObjectBase, share, fences, pointsTo)

 protected:
  void Started() override;
  void OnHeld() override;
  void OnLateDrop() override;

 private:
  void PushAgainst(Vec2 at);
  void ReachFor(Vec2 at);

  Vec2 m_seat;
  bool m_isStopped = false;
  Ref<Guest> m_minds;  // whose share the hand would have them eat from
};
