#include "game/levels/on_his_belly/Batteries_LevelRandomizer.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/levels/on_his_belly/BatteryBox.h"

REGISTER_COMPONENT(Batteries_LevelRandomizer)

// Where a compartment finds no picture, or any battery fits anywhere, all is drawn anew from another seed, which is the
// level's from then on.
Batteries Batteries_LevelRandomizer::Draw(Random& random) {
  constexpr int mostTimes = 50;
  Batteries batteries;
  for (int i = 1; !TryDraw(random, batteries, i == mostTimes); ++i) {
    RandomSeed = GetRandomSeed(random);
    random = Random(RandomSeed);
  }
  return batteries;
}

bool Batteries_LevelRandomizer::TryDraw(Random& random, Batteries& batteries, bool mayRepeat) {
  const Color floor = SelectLevelColors(random, 0);
  const GridLayoutData* layout = RngData->gridLayouts->GetRandomData(random);
  if (!layout) throw std::runtime_error("there is no box for the batteries");
  batteries = {floor, *layout, {}, {}};
  std::vector<Asset<Sprite>> usedBatterySprites;
  int total = 0;
  for (const auto& [pos, compartment] : batteries.box.rects) {
    const auto [size, isTurned] = Extensions::RandomElement(random, CandidatesFor(compartment));
    const Vec2Int lying = isTurned ? Vec2Int{size->batterySize.y, size->batterySize.x} : size->batterySize;

    const auto count = static_cast<int>(size->batterySprites.size());
    int picture = random.Int(0, count), steps = 0;
    const auto isUnusable = [&](const Asset<Sprite>& sprite) {
      return BatteryBlendsInWithBackground(sprite) ||
             (size->Area() > 1 && Helpers::Contains(usedBatterySprites, sprite));
    };
    for (; steps < count && isUnusable(size->batterySprites[picture]); ++steps) picture = (picture + 1) % count;
    if (steps == count) {
      const std::string name = std::to_string(size->batterySize.x) + "x" + std::to_string(size->batterySize.y);
      if (!mayRepeat) return LogInfo("Not enough valid " + name + " sets found. Regenerating."), false;
      LogError("two compartments have the same " + name + " batteries");
    }
    usedBatterySprites.push_back(size->batterySprites.at(picture));

    float degrees = 0;
    if (isTurned && !size->IsSquare()) degrees = random.Int(0, 2) == 0 ? 90 : 270;
    const int fill = (compartment.x / lying.x) * (compartment.y / lying.y);
    batteries.compartments.push_back(
        {lying, fill, degrees, size->batterySprites[picture], size->awakeSprites.at(picture)});
    total += fill;
  }
  const Vec2Int first = batteries.compartments.at(0).size;
  const auto isAsFirst = [first](const Batteries::Compartment& one) { return one.size == first; };
  if (!mayRepeat && std::ranges::all_of(batteries.compartments, isAsFirst)) return false;

  std::vector<float> askew;
  for (int degrees = 15; degrees < 360; degrees += 15)
    if (degrees % 90 != 0) askew.push_back(static_cast<float>(degrees));
  const BatteryBox& box = object().NeedInChildren<BatteryBox>(Inactive::Included);
  batteries.places = Scatter(random, total, box.InUnits(batteries.box.gridSize), wholeView, askew);
  return true;
}

// Sizes of which several fill it, lying upright or, after these, on their side. A square one only if there is no other.
std::vector<Batteries_LevelRandomizer::Candidate> Batteries_LevelRandomizer::CandidatesFor(Vec2Int compartment) const {
  std::vector<Candidate> upright, turned;
  for (const BatterySizeSet& size : RngData->ObjectSprites) {
    const auto [width, height] = size.batterySize;
    if (size.Area() == 1 || compartment.x * compartment.y >= maxBatteriesInSet * size.Area()) continue;
    if (compartment.x % width == 0 && compartment.y % height == 0) upright.push_back({&size, false});
    if (compartment.x % height == 0 && compartment.y % width == 0 && !size.IsSquare()) turned.push_back({&size, true});
  }
  const auto isSquare = [](const Candidate& one) { return one.size->IsSquare(); };
  const std::size_t squares = std::ranges::count_if(upright, isSquare);
  if (squares < upright.size() + turned.size()) std::erase_if(upright, isSquare);
  if (upright.empty() && turned.empty()) {
    const auto smallest = std::ranges::find(RngData->ObjectSprites, 1, &BatterySizeSet::Area);
    upright.push_back({&RngData->ObjectSprites.at(smallest - RngData->ObjectSprites.begin()), false});
  }
  upright.insert(upright.end(), turned.begin(), turned.end());
  return upright;
}

bool Batteries_LevelRandomizer::BatteryBlendsInWithBackground(const Asset<Sprite>& sprite) const {
  const auto pair = std::ranges::find(RngData->BatteryColourPairs, sprite,
                                      &BatteryPuzzleRandomizerData::BatteryColourExclusions::batterySprite);
  return pair != RngData->BatteryColourPairs.end() &&
         std::ranges::any_of(pair->exclusions, [&](Color color) { return Same(color, BackgroundColor()); });
}
