#pragma once
#include "engine/core/Component.h"

class DragObjectBase;

// It stands on a board among others like it. Put down in front of one of them, it moves to the nearest gap,
// unless that is far away.
class FindsGap : public Component {
 public:
  float overlaps = 0.42f;  // so much of the widths of their pictures may, whose edges are empty
  SETTINGS(Component, overlaps)

 protected:
  void Enabled() override;

 private:
  void AtRest(DragObjectBase& thing);
  bool IsFree(float x) const;
};
