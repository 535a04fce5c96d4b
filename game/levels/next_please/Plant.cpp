#include "game/levels/next_please/Plant.h"

#include <algorithm>

#include "engine/maths/Numbers.h"

Plant::LeafPlace Plant::Shoot::PlaceLeaf(float stemPos, float degreesOff, float scale) const {
  return {geometry.GetPositionAlongStem(stemPos), AngleOf(geometry.GetNormalAlongStem(stemPos)) + degreesOff, scale};
}

static Plant::Shoot Grow(const StemShape& stem, Vec2 from, float degrees, int quadCount, float grown, float leafScale) {
  constexpr float ahead = -90;
  Affine place = TurnAbout({}, degrees);
  place.at = from;
  Plant::Shoot shoot{StemGeometry(stem, place, quadCount, grown), {}};
  shoot.tip = shoot.PlaceLeaf(1, ahead, leafScale * grown);
  return shoot;
}

std::vector<Plant::Shoot> Plant::Shoots(int index, float grown) const {
  const Stem& stem = stems.at(index);
  const int quadCount = data->StemSpriteQuadCount;
  std::vector<Shoot> shoots{Grow(stem.shape, {}, stem.shape.angle, quadCount, grown, data->StemLeafScaleRange.y)};
  for (std::size_t i = 0; i < stem.BranchDetails.size(); ++i) {
    const Branch& branch = stem.BranchDetails[i];
    const StemGeometry& trunk = shoots.front().geometry;
    const bool isToTheRight = !stem.IsMirrored() != (i % 2 == 1);  // by turns, and the other way on the mirror image
    const float along = AngleOf(trunk.GetNormalAlongStem(branch.stemPosition)) - 90;
    const float part = std::clamp((grown - branch.stemPosition) / (1 - branch.stemPosition), 0.0f, 1.0f);
    shoots.push_back(Grow(branch.shape, trunk.GetPositionAlongStem(branch.stemPosition),
                          along + (isToTheRight ? -90.0f : 90.0f), quadCount, part, branch.leafScale));
  }
  return shoots;
}
