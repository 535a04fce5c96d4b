#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObjectBase;
struct GameEventData;

// It holds nothing but what belongs there: whatever else is let go on it slides back to where it lay at first.
class SlipperyPlace : public Component {
 public:
  float seconds = 0.4f;  // that it takes
  SETTINGS(Component, seconds)

 protected:
  void Enabled() override;

 private:
  void Dropped(GameEventData& data);
  void Arrived(DragObjectBase& thing);
};
