#pragma once
#include "engine/core/Component.h"

class Sprite;
class SpriteRenderer;

// A letter with a row of stamps, and a place below Targets for each that has come off.
class EnvelopeSet : public Component {
 public:
  Ref<SpriteRenderer> EnvelopeVisual;
  Ref<SpriteRenderer> address;                  // a picture of who has sent it
  std::vector<Ref<SpriteRenderer>> StampSlots;  // from the right
  Ref<SceneObject> Targets;
  Template SampleTarget;
  Asset<Sprite> gap;              // where a stamp was
  float distFromEdge = 0;         // of the row, from the right edge
  float StampSeperationDist = 0;  // between two stamps; their pictures have a margin, so below 0 they still lie apart
  float ReturnAddressSpace = 0;   // the sender's distance from the left edge
  SETTINGS(Component, EnvelopeVisual, address, StampSlots, Targets, SampleTarget, gap, distFromEdge,
           StampSeperationDist, ReturnAddressSpace)

  bool HasSufficientSpace(float envelopeWidth, float rowWidth) const {
    return rowWidth < envelopeWidth - 2 * distFromEdge;
  }
};
