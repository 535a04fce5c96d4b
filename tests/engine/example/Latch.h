#pragma once
#include "engine/core/Component.h"

class Hatch;

// What the player pulls to open a hatch, and pushes to close it. It rattles while the hatch is locked.
class Latch : public Component {
 public:
  bool isLocked = false;
  int rattles = 3;  // how often it shakes when pulled in vain

  SETTINGS(Component, isLocked, rattles)
  OPERATIONS(Component, Pull)

  void Pull();
  void SetHatch(Ref<Hatch> hatch) { m_hatch = hatch; }

 private:
  Routine Rattle();

  Ref<Hatch> m_hatch;
  Routine m_rattle;
};
