#pragma once
#include "engine/core/Component.h"

class Collider;
class SceneObject;

// Which of two is the larger one on the wall: whoever has more candles behind them, so that their shadow falls towards
// the other. The animator beside this hears how many these are, as "Taller" when they are its own, else as "Smaller";
// the other number is 0. When both have as many, each looks at the other's. "Own" is always how many are its own, and
// it is "Dark" while none burns.
class TallerOnWall : public Component {
 public:
  Ref<Collider> own, others;  // where candles stand behind them
  std::vector<Ref<SceneObject>> candles;
  SETTINGS(Component, own, others, candles)

 protected:
  void Update() override;

 private:
  int CandlesIn(const Collider& place) const;
};
