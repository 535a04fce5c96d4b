#include "game/levels/class_photo/Pencils_LevelRandomizer.h"

#include <algorithm>

#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/layouts/TwoOrders.h"

REGISTER_COMPONENT(Pencils_LevelRandomizer)

using enum RandomizedPencilSuccessType;

// Gives the pencils their values in the order of that type, if it is one of the two; else they all get the same one,
// or stay as they are. The second order is drawn once it is needed.
template <class Value, class Draw>
static void Grade(Random& random, PencilRow& row, RandomizedPencilSuccessType type, Value PencilRow::Look::* value,
                  const std::vector<Value>& values, Draw drawForAll) {
  if (!row.IsSolution(type)) {
    const Value same = drawForAll();
    for (PencilRow::Look& pencil : row.pencils) pencil.*value = same;
    return;
  }
  const int count = static_cast<int>(row.pencils.size());
  if (type == row.secondSolution)
    row.secondOrder = DrawLegal(
        "second order", [&] { return TwoOrders::Mixed(random, TwoOrders::FromZero(count)); }, TwoOrders::RisesAndFalls);
  const PencilRow::Order& order = type == row.firstSolution ? row.firstOrder : row.secondOrder;
  for (int i = 0; i < count; ++i) row.pencils[order[i]].*value = values.at(i);
}

PencilRow Pencils_LevelRandomizer::Draw(Random& random) {
  Random looks = random;  // for what changes nothing about the puzzle
  SelectLevelColors(random, LEVEL_ITEMS_COLOR_COUNT);
  PencilRow row{.data = RngData, .pencils = std::vector<PencilRow::Look>(pencilCount)};
  row.firstOrder = TwoOrders::FromZero(pencilCount);
  row.sky = looks.Int(0, 3);
  const std::vector<int> faces = Extensions::Shuffled(looks, row.firstOrder);
  for (int i = 0; i < pencilCount; ++i) row.pencils[i].face = faces[i];
  row.spoiled = looks.Int(0, 3);

  const std::vector types{LENGTH, LEAD_SIZE, ERASER_SIZE, BODY_COLOUR, LEAD_HARDNESS};
  std::tie(row.firstSolution, row.secondSolution) = TwoOrders::Draw(random, types, RngData->IncompatibleSolutions);
  constexpr int tries = 100;
  for (int i = 0; i < tries && !LegalColourCombo(row); ++i) SelectLevelColors(random, LEVEL_ITEMS_COLOR_COUNT);
  const bool isColoured = RngData->UseColouredPencils && random.Int(0, 2) == 1;

  using Look = PencilRow::Look;
  const auto& tops = RngData->pencilTops;
  const auto& erasers = RngData->pencilErasers;
  const auto& marks = RngData->hardnessSprites;
  Grade(random, row, LEAD_SIZE, &Look::top, tops,
        [&] { return tops.at(random.Int(1, static_cast<int>(tops.size()))); });
  Grade(random, row, ERASER_SIZE, &Look::eraser, erasers, [&] { return Extensions::RandomElement(random, erasers); });

  const float shortest = RngData->minPencilHeight, longest = RngData->maxPencilHeight;
  std::vector<float> lengths;
  for (int i = 0; i < pencilCount; ++i) lengths.push_back(shortest + (longest - shortest) / 6 * static_cast<float>(i));
  Grade(random, row, LENGTH, &Look::length, lengths, [&] { return longest; });

  std::vector<Color> colors;
  if (row.IsSolution(BODY_COLOUR))
    colors = GenerateColors(GetLegalColorSet(random, RngData->ColouredPencilColorSets), pencilCount);
  const Color uniform = LevelColors.at(PENCIL_BODY_COLOR_INDEX);
  Grade(random, row, BODY_COLOUR, &Look::body, colors, [&] { return uniform; });
  for (Look& pencil : row.pencils)
    pencil.lead = isColoured && !row.IsSolution(BODY_COLOUR) ? uniform : RngData->leadColor;

  Grade(random, row, LEAD_HARDNESS, &Look::hardness, marks, [&]() -> Asset<Sprite> {
    if (row.IsSolution(BODY_COLOUR) || HidesHardness()) return nullptr;
    return Extensions::RandomElement(random, marks);
  });
  row.lies = Scatter(random, pencilCount, MinimumDistanceFromCenter, PlacementRange);
  return row;
}

std::vector<Asset<Sprite>> Pencils_LevelRandomizer::GetRandomizerHints() const {
  const PencilRow& row = object().Need<LaidOutLevel<PencilRow>>().layout;
  return TwoOrders::PagesFor(RandomizerHints, row.firstSolution, row.secondSolution);
}

// ---- Colours

bool Pencils_LevelRandomizer::HidesHardness() const {
  return std::ranges::any_of(RngData->HardnessIncompatibleColors,
                             [&](Color color) { return Same(color, LevelColors.at(PENCIL_BODY_COLOR_INDEX)); });
}

bool Pencils_LevelRandomizer::LegalColourCombo(const PencilRow& row) const {
  return row.IsSolution(BODY_COLOUR) || !row.IsSolution(LEAD_HARDNESS) || !HidesHardness();
}

std::vector<Color> Pencils_LevelRandomizer::GetLegalColorSet(
    Random& random, const std::vector<ColorSchemesData::ColorSet>& colorSets) const {
  const int count = static_cast<int>(colorSets.size());
  std::vector<int> tried;
  while (true) {
    int index = random.Int(0, count);
    while (Helpers::Contains(tried, index)) index = (index + 1) % count;
    tried.push_back(index);
    const std::vector<Color>& colors = colorSets.at(index).Colors;
    if (std::ranges::none_of(colors, [&](Color color) { return Same(color, BackgroundColor()); })) return colors;
    if (static_cast<int>(tried.size()) < count) continue;
    LogError("Pencil_LevelRandomizer could not generate a legal colour set with its background color");
    return colors;
  }
}

std::vector<Color> Pencils_LevelRandomizer::GenerateColors(const std::vector<Color>& colors, int pencilCount) {
  constexpr int all = 7;
  if (colors.size() == all) return colors;
  std::vector<Color> generated;
  if (colors.size() == 3) {
    for (int i = 0; i < all; ++i) {
      const float way = static_cast<float>(i % 3) / 3;
      generated.push_back(i < 3    ? Lerp(colors[0], colors[1], way)
                          : i == 3 ? colors[1]
                                   : Lerp(colors[1], colors[2], static_cast<float>(i - 3) / 3));
    }
    return generated;
  }
  for (int i = 0; i < pencilCount; ++i)
    generated.push_back(Lerp(colors.at(0), colors.at(1), static_cast<float>(i) / static_cast<float>(pencilCount)));
  return generated;
}
