#include "game/levels/bedtime_stories/Spine.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/core/Log.h"
#include "game/helpers/Extensions.h"

namespace {

using Symbol = BooksRandomizerData::Symbol;
constexpr float kGap = 0.1f;  // between symbols

float HeightOf(const Sprite& sprite) { return sprite.Units().y; }

// One try to fill a spine.
class Print {
 public:
  Print(Random& random, const Spine& spine, const std::vector<Symbol>& symbols, int required)
      : m_random(random), m_spine(spine), m_symbols(symbols), m_remaining(required) {}

  // False when it has to be tried again.
  bool Fill(bool requireCenterPiece) {
    const bool isOdd = m_remaining % 2 != 0;
    const auto middle =
        Choose([&](const Symbol& symbol) { return symbol.value <= m_remaining && (symbol.value % 2 != 0) == isOdd; });
    if (!middle) return false;
    if (isOdd || requireCenterPiece) Place(*middle, m_spine.Middle(), false);
    PlacePairs();
    ReplaceByMore();
    return m_remaining == 0;
  }

  std::vector<Bookshelf::Symbol> Placed() const {
    std::vector<Bookshelf::Symbol> placed;
    for (const auto& [symbol, y, isUpsideDown] : m_placed) placed.push_back({symbol.sprite, y, isUpsideDown});
    return placed;
  }

 private:
  struct Piece {
    Symbol symbol;
    float y;
    bool isUpsideDown;
  };

  template <class May> std::optional<Symbol> Choose(May may) {
    std::vector<Symbol> those;
    std::ranges::copy_if(m_symbols, std::back_inserter(those), may);
    return those.empty() ? std::nullopt : std::optional(Extensions::RandomElement(m_random, those));
  }

  void Place(const Symbol& symbol, float y, bool isUpsideDown) {
    m_placed.push_back({symbol, y, isUpsideDown});
    m_remaining -= symbol.value;
  }

  bool IsFree(const Symbol& symbol, float y) const {
    const float half = HeightOf(*symbol.sprite) / 2;
    return half < std::abs(y - m_spine.Middle()) - kGap / 2 &&
           std::ranges::none_of(
               m_placed,
               [&](const Piece& other) {
                 return std::abs(other.y - y) <= half + kGap / 2 + HeightOf(*other.symbol.sprite) / 2;
               });
  }

  void PlacePairs() {
    constexpr int tries = 100;  // in a row
    while (m_remaining > 0 && m_failures < tries) {
      const auto symbol = Choose([&](const Symbol& one) { return 2 * one.value <= m_remaining; });
      if (!symbol) return;
      const float edge = (HeightOf(*symbol->sprite) + kGap) / 2 + m_spine.padding;
      for (; m_failures < tries; ++m_failures) {
        const float y = m_random.Float(m_spine.bottom + edge, m_spine.top - edge);
        if (!IsFree(*symbol, y)) continue;
        Place(*symbol, y, false);
        Place(*symbol, m_spine.Mirrored(y), true);
        m_failures = 0;
        break;
      }
    }
  }

  // Where no more has room, some of it may stand for more.
  void ReplaceByMore() {
    constexpr int tries = 300;  // with those before
    for (; m_remaining > 0 && !m_placed.empty() && m_failures < tries; ++m_failures) {
      Piece& piece = m_placed[m_random.Int(0, static_cast<int>(m_placed.size()))];
      const Symbol old = piece.symbol;
      const bool isMiddle = std::abs(piece.y - m_spine.Middle()) < HeightOf(*old.sprite) / 2;
      const int most = old.value + (isMiddle ? m_remaining : m_remaining / 2);
      const auto by = Choose([&](const Symbol& one) {
        return one.value > old.value && one.value <= most && HeightOf(*one.sprite) <= HeightOf(*old.sprite);
      });
      if (!by) continue;
      Exchange(piece, *by);
      if (!isMiddle) Exchange(PartnerOf(piece), *by);
    }
  }

  void Exchange(Piece& piece, const Symbol& by) {
    m_remaining -= by.value - piece.symbol.value;
    piece.symbol = by;
  }
  Piece& PartnerOf(const Piece& piece) {
    const float y = m_spine.Mirrored(piece.y);
    return *std::ranges::min_element(m_placed, {}, [y](const Piece& other) { return std::abs(other.y - y); });
  }

  Random& m_random;
  const Spine& m_spine;
  const std::vector<Symbol>& m_symbols;
  int m_remaining;
  int m_failures = 0;
  std::vector<Piece> m_placed;
};

}  // namespace

std::vector<Bookshelf::Symbol> Spine::SetSymbols(
    Random& random, int requiredSymbolCount, const std::vector<BooksRandomizerData::SymbolSet>& symbolSetPossibilities,
    bool requireCenterPiece) const {
  if (requiredSymbolCount <= 0) return {};
  constexpr int attempts = 1000;
  for (int i = 0; i < attempts; ++i) {
    const auto& set = Extensions::RandomElement(random, symbolSetPossibilities);
    Print print(random, *this, set.symbols, requiredSymbolCount);
    if (print.Fill(requireCenterPiece)) return print.Placed();
  }
  LogError("a book cannot fit " + std::to_string(requiredSymbolCount) + " on its spine");
  return {};
}

bool Spine::CanFitSymbol(const Sprite& sprite) const { return 2 * (HeightOf(sprite) + kGap + padding) < top - bottom; }

std::vector<Bookshelf::Symbol> Spine::SetUncountableSymbolDesign(const Asset<Sprite>& sprite) const {
  const float fromEnd = (HeightOf(*sprite) + kGap) / 2 + padding;
  return {{sprite, top - fromEnd, false}, {sprite, bottom + fromEnd, true}};
}
