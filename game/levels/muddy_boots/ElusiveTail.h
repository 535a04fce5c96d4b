#pragma once
#include "engine/core/Tweens.h"
#include "game/answers/Beckons.h"

class DirtyObject;
class DragObjectBase;

// A tail that doesn't like to be brushed: it swings away as soon as the brush comes near its tip, and also hides on the
// other side of its cat. But once all else is clean, and the brush lies about there, it fetches that and brushes
// itself. Whoever goes on chasing it will tire it in the end.
class ElusiveTail : public Beckons {
 public:
  Ref<DirtyObject> tip;
  Ref<DragObjectBase> brush;
  float reach = 1.5f;      // of its dislike, in units
  float fetchesFrom = -3;  // how far to the side, from its root
  Vec2 brushesAt;          // where it takes the brush, from its root
  int patience = 8;        // so often it flees in the end
  SETTINGS(Beckons, tip, brush, reach, fetchesFrom, brushesAt, patience)

 protected:
  void Started() override;
  void Update() override;
  bool IsDue() const override;
  void Beckon() override;  // for the brush (replaces)

 private:
  Vec2 Root() const;
  bool CanFetchBrush() const;
  void Flee();
  void GoOn();  // with brushing itself
  void Swing(float degrees, float seconds, Ease ease);
  void TakeSide(float side);

  Vec3 m_root;
  int m_hidden = 0;  // in which of its places it is
  int m_step = 0;
  TweenId m_swing = 0;
};
