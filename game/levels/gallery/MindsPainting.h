#pragma once
#include "game/behaviours/motion/Beckons.h"

class Frame_RotateObject;

// Minds paintings that hang wrong.
class MindsPainting : public Beckons {
 public:
  std::vector<Ref<Frame_RotateObject>> paintings;
  SETTINGS(Beckons, paintings)

 protected:
  bool IsDue() const override;  // (extends)
};
