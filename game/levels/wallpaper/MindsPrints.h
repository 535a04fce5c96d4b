#pragma once
#include "game/answers/Beckons.h"

class Answers;

// Beside the PanObject of a strip: some of its prints look as if they belonged to what stands before them, such as a
// whale in a frame. They don't hold there: the strip slips, and the thing rattles.
class MindsPrints : public Beckons {
 public:
  std::vector<float> offsets;  // of the strip, where these have met it
  Ref<Answers> thing;
  SETTINGS(Beckons, offsets, thing)

 protected:
  bool IsDue() const override;
  void Beckon() override;
};
