#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

// What pencils are made of.
class PencilsRandomizerData : public Component {
 public:
  struct PencilTop {  // a sharpened end
    Asset<Sprite> pencilWoodenTop, pencilLead;
    float pencilTopHeight = 0;   // of the bare wood's middle, above that of the painted collar
    float pencilLeadHeight = 0;  // of the lead's middle, above that of the collar
    RECORD(pencilWoodenTop, pencilLead, pencilTopHeight, pencilLeadHeight)
  };

  std::vector<PencilTop> pencilTops;  // from the finest lead to the broadest
  float maxPencilHeight = 1;          // of a body, from its collar to its eraser
  float heightOffset = 0;             // how far below their positions pencils of different lengths stand
  SETTINGS(Component, pencilTops, maxPencilHeight, heightOffset)
};
