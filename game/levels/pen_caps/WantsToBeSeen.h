#pragma once
#include "game/behaviours/motion/Beckons.h"

class Collider;

// Whoever stands in a group photo behind a top hat, and jumps to be seen.
class WantsToBeSeen : public Beckons {
 public:
  Ref<SceneObject> face;
  std::vector<Ref<Collider>> hats;
  SETTINGS(Beckons, face, hats)

  bool IsDue() const override;
};
