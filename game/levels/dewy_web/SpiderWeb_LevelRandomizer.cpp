#include "game/levels/dewy_web/SpiderWeb_LevelRandomizer.h"

#include <algorithm>
#include <numeric>

#include "game/helpers/Extensions.h"
#include "game/levels/dewy_web/SpiderWebLevel.h"

REGISTER_COMPONENT(SpiderWebRandomizerData)
REGISTER_COMPONENT(SpiderWeb_LevelRandomizer)

Web SpiderWeb_LevelRandomizer::Draw(Random& random) {
  const int flyCount = Extensions::RandomRange(random, RngData->FlyCountRange);
  SelectLevelColors(random, flyCount);
  const std::vector<WebModel::WebNode> nodes =
      GetPlacedFlyNodes(random, *object().Need<SpiderWebLevel>().WebModel, flyCount);
  std::vector<Asset<Sprite>> bodies = Extensions::Shuffled(random, RngData->FlyBodySprites);
  bodies.resize(nodes.size());  // without one, they look as their templates do

  Web web{.speeds = RngData->FlyMoveSpeedRange};
  for (std::size_t i = 0; i < nodes.size(); ++i)
    web.flies.push_back({.at = nodes[i].localPos, .body = bodies[i], .color = LevelColors.at(i + 1)});
  web.flies.push_back({.color = RngData->GoldFlyColor});
  Random looks = random;  // a generator of its own, so that no decoration changes what a seed gives
  web.vehicle = Extensions::RandomElement(looks, RngData->Vehicles);
  return web;
}

std::vector<WebModel::WebNode> SpiderWeb_LevelRandomizer::GetPlacedFlyNodes(Random& random, const WebModel& web,
                                                                            int flyCount) {
  std::vector<int> rings(web.WebRingCount - 1), segments(web.WebSegmentCount);
  std::iota(rings.begin(), rings.end(), 1);  // the innermost one belongs to the golden fly
  std::iota(segments.begin(), segments.end(), 0);
  Extensions::Shuffle(random, rings);
  Extensions::Shuffle(random, segments);

  std::vector<WebModel::WebNode> occupied;
  auto draw = [&] {
    const int ring = Extensions::RandomElement(random, rings);
    const int segment = Extensions::RandomElement(random, segments);
    return web.GetWebNode(ring, segment, random.Int(1, web.GetRingSegmentNodeCount(ring, segment) - 1));
  };
  auto isFree = [&](const WebModel::WebNode& node) {
    const int half = web.WebSegmentCount / 2;
    return std::ranges::none_of(occupied, [&](const WebModel::WebNode& other) {
      return other.ring == node.ring && other.node == node.node && other.segment % half == node.segment % half;
    });
  };
  for (int i = 0; i < flyCount; ++i)
    occupied.push_back(DrawLegal("node for fly " + std::to_string(i + 1), draw, isFree));
  return occupied;
}
