#pragma once
#include "game/behaviours/motion/Beckons.h"

class Frame_RotateObject;

// Minds the painting that the hand has turned last, as long as that hangs wrong.
class MindsPainting : public Beckons {
 public:
  std::vector<Ref<Frame_RotateObject>> paintings;
  SETTINGS(Beckons, paintings)

 protected:
  void Update() override;
  bool IsDue() const override;

 private:
  Ref<Frame_RotateObject> m_turned;
};
