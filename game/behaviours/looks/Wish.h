#pragma once
#include "engine/core/Component.h"

// What is wished for in a thought, as things are now. It changes only while the bubble above it is gone.
class Wish : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Update() override;
  virtual void Choose() = 0;  // each frame until the bubble comes up
};
