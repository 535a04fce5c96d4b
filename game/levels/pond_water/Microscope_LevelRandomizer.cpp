#include "game/levels/pond_water/Microscope_LevelRandomizer.h"

#include <numeric>

#include "engine/physics/Collider.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/sliding/ScrollFieldGroupsController.h"

REGISTER_COMPONENT(MicroscopeRandomizerData)
REGISTER_COMPONENT(Microscope_LevelRandomizer)

WaterDrop Microscope_LevelRandomizer::Draw(Random& random) {
  SelectLevelColors(random, 0);
  const auto& slide = object().Need<ScrollFieldGroupsController>();
  const float side = Extensions::RandomRange(random, RngData->SquareFieldDimensionsRange);
  // Within which all lies, so that the lens never shows what is beyond the field.
  const Vec2 area = Vec2{side, side} - slide.draggableArea->WorldBounds().Size().xy();
  auto drawPlace = [&] {
    const float x = random.Unit() - 0.5f;
    return Vec2{x, random.Unit() - 0.5f} * area;
  };
  const auto [smallest, largest] = std::minmax(1 / slide.zoomScaleRange.x, 1 / slide.zoomScaleRange.y);

  WaterDrop drop{.water = BackgroundColor(), .fieldDimensions = {side, side}, .mostWay = area * 0.5f};
  std::vector<int> order(RngData->ImageGroups.size());
  std::iota(order.begin(), order.end(), 0);
  Extensions::Shuffle(random, order);
  std::vector<Asset<Sprite>> used;
  for (int phase = 0; phase < RngData->PhaseCount; ++phase) {
    const MicroscopeRandomizerData::ImageGroup& group = RngData->ImageGroups.at(order.at(phase));
    WaterDrop::Creature& creature = drop.creatures.emplace_back(group.lines);
    for (const WaterDrop::Layer& layer : group.imageLayers) {
      const Vec2 at = drawPlace();
      creature.parts.push_back({layer, at, Lerp(smallest, largest, random.Unit())});
      used.push_back(layer.picture);
    }
  }
  const std::vector<Asset<Sprite>> decoys = ChooseDecoys(random, used);
  for (const Asset<Sprite>& decoy : decoys) drop.strays.push_back({decoy, drawPlace()});
  return drop;
}

std::vector<Asset<Sprite>> Microscope_LevelRandomizer::ChooseDecoys(Random& random,
                                                                    const std::vector<Asset<Sprite>>& used) const {
  std::vector<Asset<Sprite>> decoys;
  auto isForbidden = [&](const Asset<Sprite>& picture) {
    return std::ranges::any_of(RngData->ForbiddenSets, [&](const MicroscopeRandomizerData::ForbiddenSet& set) {
      return Helpers::Contains(set.pictures, picture) && Helpers::ListsIntersect(set.pictures, decoys);
    });
  };
  auto mayStray = [&](const Asset<Sprite>& picture) {
    return !Helpers::Contains(used, picture) && !Helpers::Contains(decoys, picture) && !isForbidden(picture);
  };
  auto draw = [&] {
    const MicroscopeRandomizerData::ImageGroup& group = Extensions::RandomElement(random, RngData->ImageGroups);
    return Extensions::RandomElement(random, group.imageLayers).picture;
  };
  for (int i = 0; i < RngData->DecoyCount; ++i) decoys.push_back(DrawLegal("stray part", draw, mayStray));
  return decoys;
}
