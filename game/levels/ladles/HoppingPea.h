#pragma once
#include "engine/core/Waits.h"
#include "game/interludes/Interlude.h"

class Animator;
class Ladle;

// The last pea wants into the soup. As soon as all ladles hang, it hops from one into the next, until one hangs higher:
// at that it jumps in vain, and goes back into its pod. Once they are stairs, it gets there.
class HoppingPea : public Interlude {
 public:
  std::vector<Ref<Ladle>> ladles;
  Ref<Animator> soup;  // where it wants to, and what comes of it
  SETTINGS(Interlude, ladles, soup)

  void OnTrigger() override;

 protected:
  void Started() override;
  void Update() override;

 private:
  std::vector<Ref<Ladle>> Stairs() const;  // from left to right; empty unless all of them hang
  Routine TryStairs();
  Routine GetIntoSoup();
  Wait Hop(Vec2 to, float rise);  // until it is there

  Vec2 m_pod;
  float m_waits = 0;  // seconds
  bool m_allHang = false, m_hasTried = false;
  Routine m_way;
  TweenId m_hop = 0;
};
