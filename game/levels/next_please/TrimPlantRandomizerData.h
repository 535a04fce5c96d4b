#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Curve.h"

class Sprite;

// From what a customer is made, and their hair. What is drawn in steel takes on an ink of the day.
class TrimPlantRandomizerData : public Component {
 public:
  struct LeafSpritePair {
    Asset<Sprite> EndLeaf;  // at the tip of each stem and branch, where it stays
    Asset<Sprite> MidLeaf;  // along the stems, to be plucked or not
    RECORD(EndLeaf, MidLeaf)
  };
  struct PotShadowPair {  // somebody
    Asset<Sprite> Pot, Shadow;
    std::vector<Asset<Sprite>> Faces;  // one for each object below the level's Face, in their order
    Asset<Sprite> Hat;
    RECORD(Pot, Shadow, Faces, Hat)
  };

  Template LeafPrefab;                     // a PluckLeaf with a round collider
  Template EndLeafPrefab;                  // a picture
  Template StemPrefab;                     // a line
  std::vector<LeafSpritePair> Leaves;      // one of them for all of a plant
  std::vector<PotShadowPair> PotVariants;  // none: the pot stays as it is
  std::vector<Asset<Sprite>> PotPatterns;  // none: it keeps its own
  float PotShadowAlpha = 0.5f;             // how dense its shadow is...
  float PotShadowDarkness = 0.75f;         // ...and how much darker than the pot
  float rootDepth = 0;                     // from the upper edge of the pot's picture down to where stems begin
  bool HighlightOnMouseOver = true;        // leaves grow a little paler under the pointer
  int StemSpriteQuadCount = 256;           // pieces of a stem 10 units long
  float AnimationTime = 2;                 // seconds in which it grows
  Vec2Int RogueLeafCountRange = {1, 1};    // leaves without a twin
  Vec2Int SymmetricalLeafPairCountRange = {1, 1};
  Vec2 PluckLeafScaleRange = {0.6f, 0.7f};                 // of those without one
  Vec2 PluckLeafRotationRange = {20, 50};                  // degrees from lying back along the stem
  float PluckLeafCollisionRadius = 0.25f;                  // around each leaf, which others keep clear of
  float MinimumDistanceFromWrongLeavesOnOppositeSide = 2;  // so that no leaf passes for another one's twin

  int MinStemCount = 5, MaxStemCount = 7;
  float StemLengthPushUpBlendNormal = 0.05f;      // along that part of a stem its upright foot bends over
  Vec2 StemsSpreadAngularRange = {-90, 90};       // degrees, from the first stem to the last
  Vec2 EllipticalAreaConfinement;                 // half axes of what the stems fill; 0 leaves them their own length
  Vec2 StemDimensionsMin, StemDimensionsMax;      // how far a stem sways, and its length
  std::vector<Curve> StemCurves;                  // how
  Vec2 StemLeafScaleRange = {0.75f, 1};           // of the leaf at its tip, while it grows and once it has
  bool MiddleSymmetricalBranches = true;          // those of the middle stem are twins, too
  Vec2Int BranchCountRange = {0, 2};              // on a stem; twice as many on the middle one
  Vec2 BranchDimensionsMin, BranchDimensionsMax;  // likewise
  std::vector<Curve> BranchCurves;                // needed when there may be any
  Vec2 BranchLeafScaleRange = {0.33f, 0.66f};     // of the leaf at its tip

  SETTINGS(Component, LeafPrefab, EndLeafPrefab, StemPrefab, Leaves, PotVariants, PotPatterns, PotShadowAlpha,
           PotShadowDarkness, rootDepth, HighlightOnMouseOver, StemSpriteQuadCount, AnimationTime, RogueLeafCountRange,
           SymmetricalLeafPairCountRange, PluckLeafScaleRange, PluckLeafRotationRange, PluckLeafCollisionRadius,
           MinimumDistanceFromWrongLeavesOnOppositeSide, MinStemCount, MaxStemCount, StemLengthPushUpBlendNormal,
           StemsSpreadAngularRange, EllipticalAreaConfinement, StemDimensionsMin, StemDimensionsMax, StemCurves,
           StemLeafScaleRange, MiddleSymmetricalBranches, BranchCountRange, BranchDimensionsMin, BranchDimensionsMax,
           BranchCurves, BranchLeafScaleRange)
};
