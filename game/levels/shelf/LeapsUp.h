#pragma once
#include "game/answers/Beckons.h"

class Collider;

// What belongs on top of another thing, and was put beside that on the same board: it leaps to the height where it
// would like to be, and falls back.
class LeapsUp : public Beckons {
 public:
  Ref<Collider> board;
  float height = 2.4f;  // units
  SETTINGS(Beckons, board, height)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Update() override;
  bool IsDue() const override;
  void Beckon() override { m_since = 0; }  // (replaces)

 private:
  float m_since = -1;  // seconds since it has begun to leap; below 0 it stands
};
