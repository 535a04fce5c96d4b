#pragma once
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"

// A letter with a row of stamps, and a place below Targets for each that has come off. It can be moved.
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
  Vec2 ReturnAddressSpace;        // between the sender and the letter's upper left corner
  SETTINGS(Component, EnvelopeVisual, address, StampSlots, Targets, SampleTarget, gap, distFromEdge,
           StampSeperationDist, ReturnAddressSpace)

  float RowEnd() const { return EnvelopeVisual->sprite->Units().x / 2 - distFromEdge; }  // from the letter's middle
  bool HasSufficientSpace(float envelopeWidth, float rowWidth) const {
    return rowWidth < envelopeWidth - 2 * distFromEdge;
  }
  bool SetReturnAddress(const Asset<Sprite>& sender) const;  // false when it would reach into the row of stamps
};
