#pragma once
#include <optional>
#include <vector>

#include "engine/maths/Random.h"
#include "game/levels/next_please/StemGeometry.h"
#include "game/levels/next_please/TrimPlantRandomizerData.h"

// Somebody who has their hair cut, as a day has drawn them. Places are units from where the stems come out of the pot,
// whose left and right are alike but for a few leaves.
struct Plant {
  struct LeafPlace {
    Vec2 at;  // where it grows from
    float degrees = 0, scale = 1;
  };
  struct Branch {
    float stemPosition = 0;  // along its stem
    float leafScale = 1;     // of the leaf at its tip
    StemShape shape;
  };
  struct Stem {
    static constexpr int NOT_MIRRORED = -1;
    StemShape shape;
    int MirrorIndex = NOT_MIRRORED;  // of the stem whose mirror image it is
    bool IsMiddle = false;
    std::vector<Branch> BranchDetails;

    bool IsMirrored() const { return MirrorIndex != NOT_MIRRORED; }
  };
  struct Leaf {
    bool isValidPluckable = false;   // it has no twin
    std::optional<LeafPlace> place;  // none: there was no room for it
  };

  Ref<TrimPlantRandomizerData> data;  // what all of it is made from
  int pot = -1;                       // of its PotVariants; -1 is the level's own
  Asset<Sprite> pattern;
  TrimPlantRandomizerData::LeafSpritePair leafSet;
  Color wallColor, potColor, patternColor, plantColor;
  std::vector<Stem> stems;   // from the left to the right
  std::vector<Leaf> leaves;  // first those that have a twin

  // ---- As it looks when it has grown so far, from 0 to 1
  struct Shoot {  // a stem or a branch
    StemGeometry geometry;
    LeafPlace tip;  // of the leaf that ends it

    LeafPlace PlaceLeaf(float stemPos, float degreesOff, float scale) const;  // it points along the stem at -90
  };
  std::vector<Shoot> Shoots(int stem, float grown = 1) const;  // the stem itself, then its branches
};
