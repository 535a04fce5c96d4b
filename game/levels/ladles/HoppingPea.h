#pragma once
#include "engine/core/Waits.h"
#include "game/answers/TriesAgain.h"
#include "game/interludes/Interlude.h"

class Animator;
class ClickTrigger;
class Ladle;

// The last pea wants into the soup, and hops in its pod. Once all ladles hang, it hops from one into the next, until
// one hangs higher: at that it jumps in vain, and goes back into its pod. Once they are stairs, it gets there.
class HoppingPea : public Interlude, public ITries {
 public:
  std::vector<Ref<Ladle>> ladles;
  Ref<Animator> soup;     // where it wants to, and what comes of it
  Ref<ClickTrigger> pod;  // touched, it makes the pea hop
  SETTINGS(Interlude, ladles, soup, pod)

  void OnTrigger() override;
  bool IsInVain() const override { return !m_way.IsRunning(); }
  void Try() override;

 protected:
  void Enabled() override;
  void Started() override;

 private:
  std::vector<Ref<Ladle>> Stairs() const;  // from left to right; empty unless all of them hang
  void PodTouched(ClickTrigger&);
  Routine TryStairs();
  Routine GetIntoSoup();
  Wait HopTo(Vec2 place, float rise);  // until it is there

  Vec2 m_home;
  Routine m_way;
  TweenId m_hop = 0;
};
