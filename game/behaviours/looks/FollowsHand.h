#pragma once
#include "engine/render/DrawPart.h"

// Part of somebody who would like to have what the hand carries: a head, pupils, a paw. It turns to that, and comes to
// rest once the hand is empty.
class FollowsHand : public DrawPart {
 public:
  float reach = 0.05f;     // how far it moves towards that, in units
  float degrees = 0;       // how far it turns, once that is beside it
  bool evenEmpty = false;  // whatever the hand does
  SETTINGS(DrawPart, reach, degrees, evenEmpty)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  Vec2 m_look;  // towards what is carried, on the way: at most 1 long
};
