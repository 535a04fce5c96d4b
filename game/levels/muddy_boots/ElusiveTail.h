#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class DirtyObject;
class DragObjectBase;
class LevelObject;

// A tail that doesn't like to be brushed: it swings away as soon as the brush comes near its tip, and also hides on the
// other side of its cat. But once all else is clean, and the brush lies about there, it fetches that and brushes
// itself. Whoever goes on chasing it will tire it in the end.
class ElusiveTail : public Component {
 public:
  Ref<DirtyObject> tip;
  Ref<DragObjectBase> brush;
  std::vector<Ref<LevelObject>> others;
  float reach = 1.5f;      // of its dislike, in units
  float fetchesFrom = -3;  // how far to the side, from its root
  Vec2 brushesAt;          // where it takes the brush, from its root
  int patience = 8;        // so often it flees in the end
  SETTINGS(Component, tip, brush, others, reach, fetchesFrom, brushesAt, patience)

 protected:
  void Started() override;
  void Update() override;

 private:
  Vec2 Root() const;
  void Flee();
  void Beckon();
  void GoOn();  // with brushing itself
  void Swing(float degrees, float seconds, Ease ease);
  void TakeSide(float side);

  Vec3 m_root;
  int m_hidden = 0;  // in which of its places it is
  int m_step = 0;
  float m_waits = 0;  // seconds that the brush has been out of its reach
  TweenId m_swing = 0;
};
