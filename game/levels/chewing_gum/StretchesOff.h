#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class LineRenderer;

// Chewing gum: from where it sticks a thread follows the hand, grows thinner, and snaps.
class StretchesOff : public Component {
 public:
  Ref<LineRenderer> thread;
  float longest = 2.6f;  // units
  SETTINGS(Component, thread, longest)

 protected:
  void LateUpdate() override;

 private:
  Vec2 m_stuck;
  bool m_isTaken = false, m_holds = false;
};
