#pragma once
#include "engine/core/Component.h"

struct GameEventData;

// The face of whoever has their hair cut. Its animator has "Pulled" as long as the hand pulls at a leaf, and hears "Ah"
// or "Ouch" as one comes off that was meant to, or not. Where more grows in its place it hears "Marvels", and has
// "Grows" from then on.
class MindsItsHair : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Plucked(GameEventData& details);
};
