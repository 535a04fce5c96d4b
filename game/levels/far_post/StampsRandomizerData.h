#pragma once
#include "engine/core/Component.h"

class Sprite;

// What can come out of the sack.
class StampsRandomizerData : public Component {
 public:
  struct StampData {
    Asset<Sprite> Image;
    RECORD(Image)
  };
  std::vector<Asset<Sprite>> Envelopes;
  std::vector<StampData> Stamps;  // as many as two rows can show, or they repeat
  std::vector<Asset<Sprite>> ReturnAddresses;
  Template EnvelopeSetPrefab;
  std::vector<Color> BackgroundColorExclusions;
  Vec2 StartTiltRange{-45, 45};                            // degrees
  Vec2 placeableAreaX{-8, 8}, placeableAreaY{-5, 5};       // from and to
  int minimumEnvelopeCount = 2, maximumEnvelopeCount = 3;  // the upper one is never reached
  std::vector<std::string> LegalSequences;                 // the rules that a row can follow, as StampRows names them
  SETTINGS(Component, Envelopes, Stamps, ReturnAddresses, EnvelopeSetPrefab, BackgroundColorExclusions, StartTiltRange,
           placeableAreaX, placeableAreaY, minimumEnvelopeCount, maximumEnvelopeCount, LegalSequences)
};
