#pragma once
#include "engine/core/Component.h"

class Beckons;
struct GameEventData;

// The face of whoever has their hair cut. Its animator has "Pulled" as long as the hand pulls at a leaf, and hears "Ah"
// or "Ouch" as one comes off that was meant to, or not. Then it thinks of how it should look.
class MindsItsHair : public Component {
 public:
  Ref<Beckons> thought;
  SETTINGS(Component, thought)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Plucked(GameEventData& details);
};
