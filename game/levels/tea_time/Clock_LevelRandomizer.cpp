#include "game/levels/tea_time/Clock_LevelRandomizer.h"

#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/levels/tea_time/ClockModel.h"

REGISTER_COMPONENT(ClockShadowsRandomizerData)
REGISTER_COMPONENT(Clock_LevelRandomizer)

HourToFind Clock_LevelRandomizer::Draw(Random& random) {
  SelectLevelColors(random, 0);
  random.Unit();  // for nothing: what a seed gives depends on it
  const float target = GetRandomTargetTime(random);
  const int minutes = Extensions::RandomRange(random, RngData->StartTimeOffsetMinutesRange);
  const float offset = static_cast<float>(minutes * ClockModel::SECONDS_PER_MINUTE);
  const bool isBefore = random.Unit() > 0.5f;

  HourToFind hour{.colors = LevelColors};
  hour.shadows.snapToScreenEdges = true;
  hour.shadows.lightXYRotation =
      Extensions::RandomBetweenRanges(random, RngData->LightXYRotationMin, RngData->LightXYRotationMax);
  hour.shadows.branchPlacementExtents = RngData->BranchPlacementExtents;
  hour.shadows.topBranchesWorldYOffset = RngData->TopBranchesWorldYOffset;
  hour.shadows.bottomBranchesWorldYOffset = RngData->BottomBranchesWorldYOffset;
  if (RngData->AllowTopBranches) hour.shadows.topShadows = CreateRandomBranchShadowsDetails(random, true);
  hour.shadows.bottomShadows = CreateRandomBranchShadowsDetails(random, false);

  hour.TargetTime = ClockModel::SerializeTime(target);
  hour.StartTime =
      ClockModel::SerializeTime(isBefore ? target + ClockModel::SECONDS_PER_DAY - offset : target + offset);
  const float minuteHand = ClockModel::GetHandRotationsForTime(target).y;
  hour.PlaceTargetInTopBranches = RngData->AllowTopBranches && minuteHand > 90 && minuteHand < 270;
  return hour;
}

float Clock_LevelRandomizer::GetRandomTargetTime(Random& random) const {
  const int hours = Extensions::RandomRange(random, RngData->TargetHoursRange) % ClockModel::HOURS_PER_DAY;
  const int minutes = Extensions::RandomRange(random, RngData->TargetMinutesRange) % ClockModel::MINUTES_PER_HOUR;
  return static_cast<float>(hours * ClockModel::SECONDS_PER_HOUR + minutes * ClockModel::SECONDS_PER_MINUTE);
}

std::vector<HourToFind::BranchShadowDetails> Clock_LevelRandomizer::CreateRandomBranchShadowsDetails(
    Random& random, bool topPlaced) const {
  std::vector<HourToFind::BranchShadowDetails> shadows;
  std::vector<Asset<Sprite>> textures = Extensions::Shuffled(random, RngData->BranchTextures);
  float x = -RngData->BranchPlacementExtents;
  for (int i = 0; i < RngData->MaxBranches && x < RngData->BranchPlacementExtents; ++i) {
    const Asset<Sprite> texture = Helpers::InTurn(textures, i);
    if ((i + 1) % textures.size() == 0) Extensions::Shuffle(random, textures);
    shadows.push_back({.name = "Branch_" + std::to_string(i + 1),
                       .xPos = x,
                       .zRotation = topPlaced ? 180.0f : 0.0f,
                       .xFlip = random.Unit() > 0.5f,
                       .placeAtTop = topPlaced,
                       .texture = texture});
    // Of whatever has its place after the shuffle.
    x += Helpers::InTurn(textures, i)->Units().x * Extensions::RandomRange(random, RngData->BranchPlacementStepRange);
  }
  return shadows;
}
