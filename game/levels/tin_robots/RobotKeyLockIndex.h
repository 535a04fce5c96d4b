#pragma once
#include "game/mechanics/switches/SetIndexOnPlaced.h"

class Container;

// A wind-up key, which counts only in the keyhole of its own robot: that goes into a certain state, and stays in it.
class RobotKeyLockIndex : public SetIndexOnPlaced {
 public:
  Ref<Container> Robot2Container;  // the keyhole
  SETTINGS(SetIndexOnPlaced, Robot2Container)

 protected:
  void CheckPlaced(LevelObject& placed) override;
};
