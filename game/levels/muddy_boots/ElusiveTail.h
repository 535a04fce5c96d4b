#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class DragObjectBase;
class LevelObject;

// A tail that doesn't like to be brushed: it swings away as soon as the brush comes near its tip. Once all else is
// clean, it does so a few times more, and gives in.
class ElusiveTail : public Component {
 public:
  Ref<SceneObject> tip;
  Ref<DragObjectBase> brush;
  std::vector<Ref<LevelObject>> others;
  float reach = 1.5f;   // of its dislike, in units
  float degrees = -38;  // from one of its places to the other
  int patience = 3;     // so often
  SETTINGS(Component, tip, brush, others, reach, degrees, patience)

 protected:
  void Update() override;

 private:
  bool m_isAway = false;
  TweenId m_swing = 0;
};
