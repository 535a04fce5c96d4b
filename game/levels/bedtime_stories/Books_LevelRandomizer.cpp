#include "game/levels/bedtime_stories/Books_LevelRandomizer.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/layouts/TwoOrders.h"
#include "game/levels/bedtime_stories/Spine.h"

REGISTER_COMPONENT(Books_LevelRandomizer)

using enum RandomizedBookSolutionType;

Bookshelf Books_LevelRandomizer::Draw(Random& random) {
  Random looks = random;  // for what changes nothing about the puzzle
  const int design = looks.Int(0, static_cast<int>(rngData->SymbolSets.size()));
  SelectLevelColors(random, 0);
  Bookshelf shelf{.data = rngData, .dream = Extensions::RandomElement(looks, rngData->Dreams)};
  SetSolutions(random, shelf);
  GenerateBooks(random, shelf);
  SetWidths(random, shelf);
  SetHeights(random, shelf);
  SetSymbols(random, shelf, design);
  SetColors(random, shelf);
  SetStartOrder(random, shelf);
  return shelf;
}

std::vector<Asset<Sprite>> Books_LevelRandomizer::GetRandomizerHints() const {
  const Bookshelf& shelf = object().Need<LaidOutLevel<Bookshelf>>().layout;
  return TwoOrders::PagesFor(RandomizerHints, shelf.first.type, shelf.second.type);
}

// ---- What is asked for

void Books_LevelRandomizer::SetSolutions(Random& random, Bookshelf& shelf) const {
  std::vector<RandomizedBookSolutionType> candidates{IMAGE,  HEIGHT, HEIGHT_SYMMETRIC, WIDTH, WIDTH_SYMMETRIC,
                                                     COLOUR, SYMBOL};
  std::erase_if(candidates, [&](auto type) {
    return Helpers::Contains(rngData->ExcludedSolutions, type) || (type == IMAGE && rngData->SpineImages.empty());
  });
  std::tie(shelf.first.type, shelf.second.type) = TwoOrders::Draw(random, candidates, rngData->IncompatibleSolutions);
  if (!rngData->SpineImages.empty()) shelf.picture = Extensions::RandomElement(random, rngData->SpineImages);
  if (!shelf.Uses(IMAGE)) shelf.picture = nullptr;
}

void Books_LevelRandomizer::GenerateBooks(Random& random, Bookshelf& shelf) {
  int count = random.Int(rngData->minimumBookCount, rngData->maximumBookCount);
  if (shelf.picture) {
    const float usualWidth = (rngData->bookMaximumWidth + rngData->bookMinimumWidth) / 2;
    count = static_cast<int>(std::floor(shelf.picture->Units().x / usualWidth));
  }
  if (shelf.Uses(SYMBOL)) count = std::min(count, rngData->symbolCountMaximum);
  if (shelf.IsSymmetric() && count % 2 == 0) --count;
  if (shelf.Uses(COLOUR)) SelectLevelColors(random, (count + 1) / 2 + 1);
  shelf.books.resize(count);
  shelf.first.order = TwoOrders::FromZero(count);
  shelf.second.order = GenerateShuffledIndices(random, count);
}

Bookshelf::Order Books_LevelRandomizer::GenerateShuffledIndices(Random& random, int indexCount) {
  Order order = TwoOrders::FromZero(indexCount);
  if (indexCount <= 2) {
    LogError("Can't shuffle indices if there are fewer than two.");
    return order;
  }
  auto mixOnce = [&] { return order = TwoOrders::Mixed(random, order); };
  return DrawLegal("order", mixOnce, TwoOrders::RisesAndFalls);
}

// ---- Sizes

// The first three are alike, and then a few at a time.
std::vector<float> Books_LevelRandomizer::DrawRuns(Random& random, int count, float first, const Noise& noise) {
  std::vector<float> values;
  float value = first;
  for (int left = 3; static_cast<int>(values.size()) < count;) {
    values.push_back(value);
    const bool mayChange = left <= 1;
    --left;
    if (!mayChange || random.Unit() >= noise.probability) continue;
    left = random.Int(noise.runLength.x, noise.runLength.y);
    value = random.Float(noise.range.x, noise.range.y);
  }
  return values;
}

float Books_LevelRandomizer::GetMinimumBookWidth(const Bookshelf& shelf) const {
  return rngData->GetMinimumWidth(shelf.Uses(IMAGE) || shelf.Uses(SYMBOL));
}

// Those of a solution go up in equal steps, in pairs if it is symmetric. False when none is about that.
static bool Grade(Bookshelf& shelf, float Bookshelf::Book::* size, Vec2 range, RandomizedBookSolutionType straight,
                  RandomizedBookSolutionType symmetric) {
  const int count = static_cast<int>(shelf.books.size());
  for (const auto* solution : {&shelf.first, &shelf.second}) {
    if (solution->type != straight && solution->type != symmetric) continue;
    const int inStep = solution->IsSymmetric() ? 2 : 1, steps = (count + inStep - 1) / inStep;
    for (int i = 0; i < count; ++i)
      shelf.books[solution->order[i]].*size =
          range.x + static_cast<float>(i / inStep) * (range.y - range.x) / static_cast<float>(steps);
    return true;
  }
  return false;
}

void Books_LevelRandomizer::SetWidths(Random& random, Bookshelf& shelf) const {
  const int count = static_cast<int>(shelf.books.size());
  const float share = maxBoundsWidth / static_cast<float>(count), min = GetMinimumBookWidth(shelf);
  const float max = std::min(rngData->bookMaximumWidth, share * 2 - (min + spaceBetweenBooks));
  if (Grade(shelf, &Bookshelf::Book::width, {min, max}, WIDTH, WIDTH_SYMMETRIC)) return;

  const bool areAlike = shelf.Uses(HEIGHT_SYMMETRIC);
  const Order order = GenerateShuffledIndices(random, count);
  const float first = areAlike ? share - spaceBetweenBooks : random.Float(min, max);
  const std::vector<float> widths =
      DrawRuns(random, count, first, {{min, max}, {1, 3}, areAlike ? 0 : rngData->randomizeWidthIfNotSolution});
  for (int i = 0; i < count; ++i) shelf.books[order[i]].width = widths[i];
  if (areAlike) return;
  auto isTooWide = [&] {
    float sum = 0;
    for (const Bookshelf::Book& book : shelf.books) sum += book.width + spaceBetweenBooks;
    return sum > maxBoundsWidth;
  };
  while (isTooWide()) std::ranges::max_element(shelf.books, {}, &Bookshelf::Book::width)->width /= 2;
}

void Books_LevelRandomizer::SetHeights(Random& random, Bookshelf& shelf) const {
  const Vec2 range{rngData->bookMinimumHeight, rngData->bookMaximumHeight};
  if (Grade(shelf, &Bookshelf::Book::height, range, HEIGHT, HEIGHT_SYMMETRIC)) return;
  const int count = static_cast<int>(shelf.books.size());
  const Order order = GenerateShuffledIndices(random, count);
  const float first = random.Float(range.x, range.y);
  const std::vector<float> heights =
      DrawRuns(random, count, first, {range, {1, 4}, rngData->randomizeHeightIfNotSolution});
  for (int i = 0; i < count; ++i) shelf.books[order[i]].height = heights[i];
}

// ---- What is on the spines

// All books of an evening have the same design, or those with another one would seem to belong together.
void Books_LevelRandomizer::SetSymbols(Random& random, Bookshelf& shelf, int design) const {
  for (const auto* solution : {&shelf.first, &shelf.second}) {
    float leftEdge = 0;
    int number = 0;
    for (const int index : solution->order) {
      Bookshelf::Book& book = shelf.books[index];
      const Spine spine{-book.height / 2, book.height / 2, rngData->symbolTopPadding};
      if (solution->type == IMAGE) book.leftEdge = leftEdge, leftEdge += book.width;
      if (solution->type == SYMBOL)
        book.symbols = spine.SetSymbols(random, ++number, {rngData->SymbolSets.at(design)}, true);
    }
  }
  if (shelf.Uses(SYMBOL)) return;
  for (Bookshelf::Book& book : shelf.books) {
    const bool isWide = book.width >= rngData->bookMinimumWidthForImages;
    const auto& symbols = isWide ? rngData->UncountableSymbolsWide : rngData->UncountableSymbolsNarrow;
    const float picture = shelf.picture ? shelf.picture->Units().y : 0;
    const Spine spine{picture - book.height / 2, book.height / 2, rngData->symbolTopPadding};
    const Asset<Sprite> symbol = Extensions::RandomElement(random, std::vector{symbols.at(design)});
    if (spine.CanFitSymbol(*symbol)) book.symbols = spine.SetUncountableSymbolDesign(symbol);
  }
}

bool Books_LevelRandomizer::IsLegal(const std::vector<Color>& cycle) const {
  for (std::size_t i = 0, count = cycle.size(); i < count; ++i) {
    const auto pair =
        std::ranges::find(rngData->IllegalColourPairs, cycle[i], &BooksRandomizerData::IllegalColourPair::mainColor);
    if (pair == rngData->IllegalColourPairs.end()) continue;
    for (const std::size_t beside : {i + 1, i + count - 1})
      if (Helpers::Contains(pair->badCombinations, cycle[beside % count])) return false;
  }
  return true;
}

std::vector<Color> Books_LevelRandomizer::SortToAvoidIllegalColourPairs(Random& random, std::vector<Color> spineColors,
                                                                        int bookCount) {
  constexpr int tries = 1000, triesWithPalette = 100;
  Extensions::Shuffle(random, spineColors);
  for (int i = 1; i <= tries && !IsLegal(spineColors); ++i) {
    if (i % triesWithPalette == 0) {
      SelectLevelColors(random, bookCount / 2 + 1);
      spineColors.assign(LevelColors.begin() + 1, LevelColors.end());
    }
    Extensions::Shuffle(random, spineColors);
  }
  if (!IsLegal(spineColors))
    LogWarning(
        "Could not find legal order of colours for colour solution while respecting illegal colour combinations.");
  return spineColors;
}

void Books_LevelRandomizer::SetColors(Random& random, Bookshelf& shelf) {
  const int bookCount = static_cast<int>(shelf.books.size());
  const std::vector<Color> colors =
      SortToAvoidIllegalColourPairs(random, {LevelColors.begin() + 1, LevelColors.end()}, bookCount);
  const int count = static_cast<int>(colors.size());
  auto paint = [&](Bookshelf::Book& book, int body, int print) {
    book.body = colors[(body + count) % count];
    book.print = colors[(print + count) % count];
  };

  for (const auto* solution : {&shelf.first, &shelf.second}) {
    if (solution->type != COLOUR) continue;
    const int first = random.Int(0, count);
    for (int i = 0; i < bookCount; ++i) {
      const int one = first + i / 2, next = one + 1;
      paint(shelf.books[solution->order[i]], i % 2 ? next : one, i % 2 ? one : next);
    }
    return;
  }

  const float chance = random.Unit();
  auto drawPair = [&](Bookshelf::Book& book) {
    const int body = random.Int(0, count);
    const int beside = random.Int(0, 2) ? body + 1 : body - 1;
    paint(book, body, rngData->keepPatternIfNotSolution ? beside : body);
  };
  Bookshelf::Book alike;
  drawPair(alike);
  for (Bookshelf::Book& book : shelf.books) {
    if (rngData->randomizeColourIfNotSolution > chance) drawPair(book);
    else book.body = alike.body, book.print = alike.print;
  }
}

// ---- How they stand at first

void Books_LevelRandomizer::SetStartOrder(Random& random, Bookshelf& shelf) const {
  const int count = static_cast<int>(shelf.books.size());
  auto draw = [&] {
    Order fromRight = GenerateShuffledIndices(random, count);
    return Order(fromRight.rbegin(), fromRight.rend());
  };
  shelf.start = DrawLegal("start order", draw, [&](const Order& row) {
    return !shelf.IsSolved(shelf.first, row) && !shelf.IsSolved(shelf.second, row);
  });
}
