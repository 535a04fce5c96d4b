#pragma once
#include "engine/core/Component.h"

class DragObject;

// Two curtains on one cord: whichever way the hand draws them, both open, and stay as far apart as they were let go.
// The animator beside this hears it as "Time", from 0 to 1.
class CurtainsOnCord : public Component {
 public:
  Ref<DragObject> handle;  // begins where they meet
  float width = 4.8f;      // units that it has to come
  SETTINGS(Component, handle, width)

 protected:
  void Update() override;

 private:
  float m_open = 0;
};
