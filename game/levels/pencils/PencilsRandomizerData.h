#pragma once
#include "engine/render/Sprite.h"
#include "game/layouts/ColorSchemesData.h"

// By what pencils can be put in order.
ENUM(RandomizedPencilSuccessType, LENGTH, LEAD_SIZE, ERASER_SIZE, BODY_COLOUR, LEAD_HARDNESS)

// What pencils are made of.
class PencilsRandomizerData : public Component {
 public:
  struct PencilTop {  // a sharpened end
    Asset<Sprite> pencilWoodenTop, pencilLead;
    float pencilTopHeight = 0;   // of the bare wood's middle, above that of the painted collar
    float pencilLeadHeight = 0;  // of the lead's middle, above that of the collar
    RECORD(pencilWoodenTop, pencilLead, pencilTopHeight, pencilLeadHeight)
  };
  struct IllegalSolutionPair {
    RandomizedPencilSuccessType SolutionA{}, SolutionB{};
    RECORD(SolutionA, SolutionB)
  };

  std::vector<PencilTop> pencilTops;           // from the finest lead to the broadest
  std::vector<Asset<Sprite>> pencilErasers;    // from the smallest on
  std::vector<Asset<Sprite>> hardnessSprites;  // marks, from the softest lead on
  float minPencilHeight = 1;                   // of a body, from its collar to its eraser
  float maxPencilHeight = 1;
  float heightOffset = 0;  // how far below their positions pencils of different lengths stand

  // ---- For a class that a seed makes: of each of the above as many as pencils
  bool UseColouredPencils = false;  // some have leads in the colour of their bodies
  Color leadColor;                  // of the others
  std::vector<ColorSchemesData::ColorSet>
      ColouredPencilColorSets;  // of two, three or seven, to go over into each other
  std::vector<IllegalSolutionPair> IncompatibleSolutions;
  std::vector<Color> HardnessIncompatibleColors;  // on which no mark is seen
  std::vector<Color> BackgroundColorExclusions;

  SETTINGS(Component, pencilTops, pencilErasers, hardnessSprites, minPencilHeight, maxPencilHeight, heightOffset,
           UseColouredPencils, leadColor, ColouredPencilColorSets, IncompatibleSolutions, HardnessIncompatibleColors,
           BackgroundColorExclusions)
};
