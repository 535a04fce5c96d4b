#include "game/levels/attic_window/Telescope_LevelRandomizer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/CircleCollider.h"
#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(TelescopeRandomizerData)
REGISTER_COMPONENT(Telescope_LevelRandomizer)

using Node = VectorImageData::Node;

StarrySky Telescope_LevelRandomizer::Draw(Random& random) {
  SelectLevelColors(random, 0);
  StarrySky sky;
  for (VectorImageData& image : ChoosePictures(random)) sky.rounds.push_back({.image = std::move(image)});
  for (StarrySky::Round& round : sky.rounds) {
    const float percent = Extensions::RandomRange(random, RngData->PercentageOfPointsToDisplaceRange);
    SetDisplacedStars(random, round.image,
                      static_cast<int>(percent / 100 * static_cast<float>(round.image.Nodes.size())));
  }
  for (StarrySky::Round& round : sky.rounds) round.placeableStars = PositionPlaceableStars(random, round.image);
  return sky;
}

std::vector<VectorImageData> Telescope_LevelRandomizer::ChoosePictures(Random& random) const {
  std::vector<VectorImageData> chosen;
  auto isNew = [&](const VectorImageData& image) {
    return std::ranges::find(chosen, image.ImageName, &VectorImageData::ImageName) == chosen.end();
  };
  for (int i = 0; i < RngData->NumberOfRounds; ++i) {
    chosen.push_back(DrawLegal(
        "star picture", [&] { return Extensions::RandomElement(random, RngData->VectorImagesData); }, isNew,
        RngData->VectorImagesData));
    for (Node& star : chosen.back().Nodes) star.displace = false;
  }
  return chosen;
}

// No two that are missing are neighbours, and each has one to which it can be joined.
void Telescope_LevelRandomizer::SetDisplacedStars(Random& random, VectorImageData& imageData, int displaceCount) {
  std::vector<int> candidates;
  for (const Node& star : imageData.Nodes) candidates.push_back(star.id);
  Extensions::Shuffle(random, candidates);
  auto mayBeMissing = [&](Node& star) {
    const std::vector<const Node*> neighbours = imageData.GetConnectedNodes(star);
    if (std::ranges::any_of(neighbours, &Node::displace)) return false;
    star.displace = true;
    const bool canBeJoined = std::ranges::any_of(
        neighbours, [&](const Node* neighbour) { return imageData.CanNodeConnectToVisibleLines(*neighbour); });
    star.displace = canBeJoined;
    return canBeJoined;
  };
  int missing = 0;
  for (std::size_t i = 0; i < candidates.size() && missing < displaceCount; ++i) {
    if (!mayBeMissing(*std::ranges::find(imageData.Nodes, candidates[i], &Node::id))) continue;
    ++missing;
    ++i;  // the one behind it is passed over
  }
}

// ---- Where the loose ones begin

std::vector<Vec2> Telescope_LevelRandomizer::PositionPlaceableStars(Random& random,
                                                                    const VectorImageData& imageData) const {
  constexpr Vec2 view{17.78f, 10};  // which every screen shows
  const Vec2 area = view * (1 - 2 * RngData->StarPlacementMarginNormal);
  const long count = std::ranges::count_if(imageData.Nodes, &Node::displace);
  const int side = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(count))));
  std::vector<Vec2> places;
  for (int i = 0; i < count; ++i) {
    auto stray = [&] { return (2 * random.Unit() - 1) * RngData->StarGridPositionOffsetNormalMax / 2 + 0.5f; };
    const float x = static_cast<float>(i % side) + stray();
    const float y = static_cast<float>(i / side) + stray();
    places.push_back(
        MovedOffNodeStars(imageData, places, Vec2{x, y} * area * (1 / static_cast<float>(side)) - area * 0.5f, area));
  }
  return places;
}

// Neither on a star nor on a gap, which it would give away; not over another loose one; and never out of the window.
Vec2 Telescope_LevelRandomizer::MovedOffNodeStars(const VectorImageData& imageData, const std::vector<Vec2>& loose,
                                                  Vec2 star, Vec2 area) const {
  const float radius = RngData->PlaceableStar->Need<CircleCollider>().WorldBounds().extents.x;
  auto isFree = [&](Vec2 place) {
    auto covers = [&](Vec2 other) { return Length(other - place) < 2 * radius; };
    return std::ranges::none_of(imageData.Nodes, covers, &Node::pos) && std::ranges::none_of(loose, covers);
  };
  if (isFree(star)) return star;
  for (int ring = 2; ring < 10; ++ring)
    for (int i = 0; i < REPOSITION_ANGULAR_STEP_COUNT; ++i) {
      const Heading way = HeadingOf(360.0f * static_cast<float>(i) / REPOSITION_ANGULAR_STEP_COUNT);
      const Vec2 place = star + Vec2{way.sin, way.cos} * (static_cast<float>(ring) * radius);
      const bool isInside = std::abs(place.x) <= area.x / 2 && std::abs(place.y) <= area.y / 2;
      if (isInside && isFree(place)) return place;
    }
  LogInfo("Failed to reposition star at " + std::to_string(star.x) + ", " + std::to_string(star.y));
  return star;
}
