#pragma once
#include "game/mechanics/turning/HandFollower.h"

class Animator;
class LampKnockedInterlude;
class LampSwitchToggleObject;
class LevelInterface;

// The shade of a lamp. Only while it is turned aside, the hand gets at the switches beneath it.
class LampShadeRotateObject : public HandFollower {
 public:
  Ref<Animator> LampAnimator;
  std::string LampAnimFadeTrigger = "Fade";  // for that, as the level leaves with its lamp still on
  std::vector<Ref<LampSwitchToggleObject>> Switches;
  // May be empty. One that leaves the lights on comes before the shade is placed, once all switches are.
  Ref<LampKnockedInterlude> LampKnockInterlude;
  SETTINGS(HandFollower, LampAnimator, LampAnimFadeTrigger, Switches, LampKnockInterlude)

  bool AreSwitchesSolved() const;
  void OnPlaced() override;

 protected:
  void Created() override;
  void LateUpdate() override;

 private:
  void OnTransitionOut(LevelInterface& level);
};
