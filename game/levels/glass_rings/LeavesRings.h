#pragma once
#include "engine/core/Component.h"

class Clearables;
class DragObject;

// A wet glass: wherever it is put down, it leaves a ring, unless it stands in its place. Rings that have been wiped
// away come back for that, and then copies of them.
class LeavesRings : public Component {
 public:
  Ref<Clearables> table;  // whose marks are the rings
  int most = 8;           // there are never more rings
  SETTINGS(Component, table, most)

 protected:
  void Enabled() override;

 private:
  void PutDown(DragObject& glass);
  void LeaveRing();
};
