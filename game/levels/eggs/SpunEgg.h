#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

// An egg that is spun as it is let go: its speckles go round, more and more slowly. A boiled one turns for long; in a
// raw one what is inside lags behind, and soon holds it back.
class SpunEgg : public Component {
 public:
  std::vector<Asset<Sprite>> sides;  // each a little further round, until the first follows the last
  int steps = 1;                     // from side to side, until it stands still
  float seconds = 1;
  SETTINGS(Component, sides, steps, seconds)
  OPERATIONS(Component, Spin)

  void Spin() { m_spun = 0; }
  bool IsSpinning() const { return m_spun < seconds; }

 protected:
  void Started() override { m_spun = seconds; }
  void Update() override;

 private:
  float m_spun = 0;  // for how long
};
