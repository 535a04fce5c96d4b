#pragma once
#include "engine/core/Component.h"

class DragObjectBase;
class ExpandableObjectLimiter;

// Something heavy that the hand pushes along a sill, and can put down on the desk below that, too. There it holds the
// sheet on which it stands, and is in nobody's way.
class Paperweight : public Component {
 public:
  Ref<ExpandableObjectLimiter> barrier;  // what it bars as long as it stands on the sill
  float desk = 0;                        // how high that is
  SETTINGS(Component, barrier, desk)

  bool Holds(Vec2 sheet) const;

 protected:
  void Started() override;
  void Update() override;

 private:
  bool IsMeantForDesk(const DragObjectBase& thing, float height);

  float m_sill = 0;
  bool m_isOnDesk = false, m_wasHeld = false;
  float m_grip = 0;  // from its foot up to the hand
};
