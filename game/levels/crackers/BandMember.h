#pragma once
#include "engine/core/Component.h"

// Lets a musician's animator know whether he is "Free" of his cracker, and whether he "Plays" in his place.
class BandMember : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Update() override;
};
