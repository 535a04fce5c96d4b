#pragma once
#include "game/objects/DragObjectBase.h"

// A wide broom, which turns across its way and takes along what lies before it.
class Broom : public DragObjectBase {
 public:
  float width = 4;
  SETTINGS(DragObjectBase, width)

  // Where something comes to lie that lay there before this step: so far before the broom, or where it is.
  Vec2 Sweep(Vec2 from, float before) const;

 protected:
  void OnPickup() override;
  void OnHeld() override;

 private:
  void TurnAcross(Vec2 step);

  Vec2 m_from, m_to;  // of this step
  Vec2 m_way;         // smoothly
};
