#pragma once
#include "game/answers/Reason.h"

class Frame_RotateObject;

// Minds paintings that hang wrong.
class MindsPainting : public Reason {
 public:
  std::vector<Ref<Frame_RotateObject>> paintings;
  SETTINGS(Reason, paintings)

  bool Holds() const override;
};
