#include "game/levels/next_please/Plant_LevelRandomizer.h"

#include <cmath>

#include "engine/render/Sprite.h"
#include "game/helpers/Extensions.h"
#include "game/levels/next_please/LeafSlots.h"

REGISTER_COMPONENT(Plant_LevelRandomizer)

Plant Plant_LevelRandomizer::Draw(Random& random) {
  constexpr int itemColors = 3;
  SelectLevelColors(random, itemColors);
  Plant plant{.data = RngData,
              .wallColor = BackgroundColor(),
              .potColor = LevelColors.at(1),
              .patternColor = LevelColors.at(2),
              .plantColor = LevelColors.at(3)};
  if (const int pots = static_cast<int>(RngData->PotVariants.size())) {
    plant.pot = random.Int(0, pots);
    if (!RngData->PotPatterns.empty()) plant.pattern = Extensions::RandomElement(random, RngData->PotPatterns);
  }
  plant.leafSet = Extensions::RandomElement(random, RngData->Leaves);
  const int odd = Extensions::RandomRange(random, RngData->RogueLeafCountRange);
  const int pairs = Extensions::RandomRange(random, RngData->SymmetricalLeafPairCountRange);
  CreateStems(random, plant);

  LeafSlots slots(plant);
  plant.leaves.resize(2 * static_cast<std::size_t>(pairs));
  slots.PlaceSymmetricalPluckLeaves(random, plant.leaves);
  std::vector<Plant::Leaf> alone(odd, {.isValidPluckable = true});
  slots.PlaceRoguePluckObjects(random, alone);
  plant.leaves.insert(plant.leaves.end(), alone.begin(), alone.end());
  std::erase_if(plant.leaves, [](const Plant::Leaf& leaf) { return !leaf.place; });
  return plant;
}

// The right half is the mirror image of the left one. With an odd number, one stands in the middle.
void Plant_LevelRandomizer::CreateStems(Random& random, Plant& plant) const {
  const int count = random.Int(RngData->MinStemCount, RngData->MaxStemCount + 1);
  const Vec2 spread = RngData->StemsSpreadAngularRange;
  for (int i = 0; i < count; ++i) {
    const int mirror = count - 1 - i;
    Plant::Stem stem{.MirrorIndex = mirror < i ? mirror : Plant::Stem::NOT_MIRRORED, .IsMiddle = mirror == i};
    const float angle = Lerp(spread.x, spread.y, static_cast<float>(i) / static_cast<float>(count - 1));
    int branches = 0;
    if (stem.IsMirrored()) {
      stem.shape = plant.stems[mirror].shape;
      stem.BranchDetails = plant.stems[mirror].BranchDetails;
      for (Plant::Branch& branch : stem.BranchDetails) branch.shape.mirrorX = true;
    } else {
      stem.shape.curveDimensions = GetStemDimensions(random, angle);
      stem.shape.curve = {Extensions::RandomElement(random, RngData->StemCurves), RngData->StemLengthPushUpBlendNormal};
      branches = Extensions::RandomRange(random, RngData->BranchCountRange);
    }
    stem.shape.angle = angle;
    stem.shape.mirrorX = stem.IsMirrored();
    CreateBranches(random, stem, branches);
    plant.stems.push_back(stem);
  }
}

Vec2 Plant_LevelRandomizer::GetStemDimensions(Random& random, float angle) const {
  Vec2 size = Extensions::RandomBetweenRanges(random, RngData->StemDimensionsMin, RngData->StemDimensionsMax);
  const Vec2 halfAxes = RngData->EllipticalAreaConfinement;
  const Heading heading = HeadingOf(angle);
  if (halfAxes != Vec2()) size.y = Length(halfAxes * Vec2{heading.sin, heading.cos});
  return size;
}

// Where they could be is also drawn for a mirror image, which has its branches already.
void Plant_LevelRandomizer::CreateBranches(Random& random, Plant::Stem& stem, int count) const {
  const std::vector<float> positions = Extensions::Shuffled<float>(random, {0.5f, 0.57f, 0.64f, 0.71f, 0.78f, 0.85f});
  const int atOnce = stem.IsMiddle ? 2 : 1;
  for (int i = 0; i < count * atOnce; ++i) {
    const float position = positions[static_cast<std::size_t>(i / atOnce) % positions.size()];
    stem.BranchDetails.push_back(DrawBranch(random, stem, position));
    if (!stem.IsMiddle || !RngData->MiddleSymmetricalBranches) continue;
    Plant::Branch& branch = stem.BranchDetails.back();
    stem.BranchDetails.push_back(branch);
    stem.BranchDetails[i++].shape.curveDimensions.x *= -1;
  }
}

Plant::Branch Plant_LevelRandomizer::DrawBranch(Random& random, const Plant::Stem& stem, float stemPosition) const {
  Plant::Branch branch{.stemPosition = stemPosition};
  branch.leafScale = Extensions::RandomRange(random, RngData->BranchLeafScaleRange);
  branch.shape.curve.curve = Extensions::RandomElement(random, RngData->BranchCurves);
  branch.shape.curveDimensions =
      Extensions::RandomBetweenRanges(random, RngData->BranchDimensionsMin, RngData->BranchDimensionsMax);
  branch.shape.mirrorX = stem.shape.mirrorX;
  return branch;
}
