#pragma once
#include "engine/core/Component.h"

class DragObjectBase;

// A cat that hides from a quick hand, and comes to one that keeps still. Its body's animator knows how far it has come
// out as "Trust": 0 it hides, 1 it peeps, 2 it is out, and can be stroked, 3 it asks for that. Grabbed any earlier, it
// hears "Flinch"; a hand that stays on it then strokes it also without a press. In the dark it minds no hand. Found for
// the first few times, it hides anew, in place of something that looks like it: all that belongs to it is in its
// parent, and moves along.
class ShyOfHand : public Component {
 public:
  float reach = 2.1f;                         // units, as far as it minds the hand
  float calm = 4;                             // units a second; all that is faster frightens it
  float patience = 0.8f;                      // seconds from one step to the next
  std::vector<Ref<DragObjectBase>> cushions;  // what it changes places with
  int hides = 0;                              // so many times
  SETTINGS(Component, reach, calm, patience, cushions, hides)

  bool HidesAnew();  // once it is found; false: it stays

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  Vec2 m_hand;  // where it was
  float m_trust = 0;
  float m_stroked = 0;  // seconds
};
