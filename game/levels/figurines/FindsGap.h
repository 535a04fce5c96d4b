#pragma once
#include "engine/core/Component.h"

class DragObjectBase;

// It stands on a board among others like it. Put down in front of one of them, or of the wall beside them, it moves to
// the nearest gap, or back if that is far away.
class FindsGap : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;

 private:
  void AtRest(DragObjectBase& thing);
  bool IsFree(float x, float overlap) const;
};
