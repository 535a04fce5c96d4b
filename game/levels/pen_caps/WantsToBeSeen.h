#pragma once
#include "game/answers/Reason.h"

class Collider;

// Whoever stands in a group photo behind a top hat, and jumps to be seen.
class WantsToBeSeen : public Reason {
 public:
  Ref<SceneObject> face;
  std::vector<Ref<Collider>> hats;
  SETTINGS(Reason, face, hats)

  bool Holds() const override;
};
