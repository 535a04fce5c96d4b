#pragma once
#include "engine/core/Component.h"

class RadialDance;

// Watches a dance from over the rim of the tub. It hates water, so it ducks whenever the tap drips.
class FrontRowCat : public Component {
 public:
  Vec2 hides{0, -3};    // from where it watches to where nobody sees it
  float ducks = 0.12f;  // a part of that way
  SETTINGS(Component, hides, ducks)

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void DanceCompleted(RadialDance&) { m_isThere = false; }

  Vec3 m_seat;
  float m_hidden = 1;  // a part of the way
  bool m_isThere = true;
};
